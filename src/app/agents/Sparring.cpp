/*
 * Builds teams of scripted or knowing contestants and plays them against each other, one tiebreak
 * at a time. Play derives the seed, the side and the pairing from the number of the match, and
 * sums up all matches in one tally. Both teams need at least one contestant, because their sizes
 * serve as divisors.
 */
#include "app/agents/Sparring.h"

#include "ai/knowledge/ACManager.h"
#include "app/Exhibition.h"
#include "engine/base/Format.h"
#include "match/character/model/Character.h"
#include "server/world/ComputerPlayers.h"

Sparring::Team Sparring::TeachersOf(int grade) {
    Team team;
    for (const TeacherStyle& style : Teachers::Styles) team.push_back(Contestant::Scripted(Teachers::Of(style, grade)));
    return team;
}

Sparring::Team Sparring::AgentsOf(int grade, int level) {
    Team team;
    for (const TeacherStyle& style : Teachers::Styles) {
        team.push_back(Contestant::Knowing(ACManager::StyleKnowledge(style.Name, grade)).AtLevel(level));
    }
    return team;
}

Contestant Sparring::CareerPlayer(std::string_view style, std::int32_t rating) {
    using namespace Server::ComputerPlayers;
    // The knowledge is looked up by style and rating together: style S with rating 5 asks for
    // "S-5".
    Contestant contestant = Contestant::Knowing({ReadKnowledge(engine::Format("{0}-{1}", style, rating)).value()});
    contestant.Skills = SkillsAt(rating, style);
    return contestant;
}

Sparring::Team Sparring::CareerPlayers(std::int32_t rating) {
    Team team;
    for (const TeacherStyle& style : Teachers::Styles) team.push_back(CareerPlayer(style.Name, rating));
    return team;
}

PlayTally Sparring::Play(const Team& team, const Team& opponents, int tiebreaks, std::int32_t firstSeed) {
    PlayTally tally;
    for (int match = 0; match < tiebreaks; ++match) {
        const std::int32_t seed = firstSeed + match;
        const PlayerCourtSides side = SideIn(seed);

        // Every contestant meets every opponent.
        const Contestant& own = team[match / opponents.size() % team.size()];
        // With two in the team and five opponents, matches 0 to 4 pair the first with opponents 0
        // to 4, matches 5 to 9 the second, and match 10 starts over.
        const Contestant& opponent = opponents[match % opponents.size()];

        // Declared outside the callback, so that both stay on court until the match is over.
        std::optional<ContestantOnCourt> ownOnCourt, opponentOnCourt;
        const PlayCounter counter(tally, side);
        _lastMatch = _matches.Play(Exhibition::Describe(seed), [&](Character& character, const MatchInfo&) {
            const bool isOwn = character.CourtSide() == side;
            (isOwn ? ownOnCourt : opponentOnCourt).emplace(isOwn ? own : opponent, character, seed);
        });
        tally.Add(_lastMatch);
    }
    return tally;
}
