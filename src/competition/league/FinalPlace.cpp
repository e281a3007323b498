#include "competition/league/FinalPlace.h"

#include "backend/messages/MatchMessages.h"
#include "competition/league/LeagueController.h"
#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "engine/math/Math.h"

namespace FinalPlace {

std::int32_t After(const League& league, const LeagueFixtures& last) {
    const auto isOpen = [&](const League::Fixture& fixture) {
        return fixture->id != last.id && fixture->status != FixtureState::Played;
    };
    if (!league.FindFixture(last.id) || std::ranges::any_of(league.Fixtures, isOpen)) return 0;

    LeagueFixtures played = last;
    played.status = FixtureState::Played;
    const auto rowOf = [&](const std::string& playerId) {
        LeaguePlayer row{.ID = playerId};
        for (const League::Fixture& fixture : league.Fixtures) row.Count(fixture->id == last.id ? played : *fixture);
        return row;
    };
    const LeaguePlayer own = rowOf(last.playerID_0);
    if (league.Type == LeagueType::Sprint) return league.maxDays + 1 - own.leagueWins;

    const auto isAhead = [&](const League::Player& other) { return rowOf(other->ID).CompareTo(own) < 0; };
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
