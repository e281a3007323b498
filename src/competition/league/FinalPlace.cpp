#include "competition/league/FinalPlace.h"

#include "backend/messages/MatchMessages.h"
#include "competition/league/LeagueController.h"
#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "engine/math/Math.h"

namespace FinalPlace {

namespace {

/// What decides about the place.
struct Standing {
    std::int32_t Wins = 0, Score = 0, Seconds = 0;

    void Count(const LeagueFixtures& match, const std::string& playerId) {
        const bool isFirst = match.playerID_0 == playerId;
        if (!isFirst && match.playerID_1 != playerId) return;

        const auto [own, other] =
            isFirst ? std::pair(match.score_0, match.score_1) : std::pair(match.score_1, match.score_0);
        Seconds += match.matchTime;
        if (own <= other) return;
        Wins += 1;
        Score += own;
    }

    bool IsAhead(const Standing& other) const {
        return std::tie(Wins, Score, other.Seconds) > std::tie(other.Wins, other.Score, Seconds);
    }
};

}  // namespace

std::int32_t After(const League& league, const LeagueFixtures& last) {
    const auto isOpen = [&](const League::Fixture& fixture) {
        return fixture->id != last.id && fixture->status != FixtureState::Played;
    };
    if (!league.FindFixture(last.id) || std::ranges::any_of(league.Fixtures, isOpen)) return 0;

    const auto standingOf = [&](const std::string& playerId) {
        Standing standing;
        for (const League::Fixture& fixture : league.Fixtures)
            standing.Count(fixture->id == last.id ? last : *fixture, playerId);
        return standing;
    };
    const Standing own = standingOf(last.playerID_0);
    if (league.Type == LeagueType::Sprint) return league.maxDays + 1 - own.Wins;

    const auto isAhead = [&](const League::Player& other) { return standingOf(other->ID).IsAhead(own); };
    return static_cast<std::int32_t>(std::ranges::count_if(league.LeaguePlayers, isAhead)) + 1;
}

std::int32_t With(const MatchOutcome& outcome) {
    const auto& league = Grid::LGU->League;
    const auto& fixture = Grid::LGU->_fixture;
    if (!league || !fixture) return 0;

    const Networking::Messages::SavePlayedFixtureRequest result(*fixture, outcome);
    LeagueFixtures last = *fixture;
    last.score_0 = result.Score0;
    last.score_1 = IsBottom(outcome.WinSide()) ? result.Score1 : std::max(result.Score1, result.Score0 + 1);
    last.matchTime = engine::RoundToInt(result.MatchTime);
    return After(*league, last);
}

}  // namespace FinalPlace
