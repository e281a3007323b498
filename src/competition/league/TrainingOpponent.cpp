#include "competition/league/TrainingOpponent.h"

#include <algorithm>

#include "core/util/RandomGenerator.h"
#include "engine/base/ArgumentException.h"

namespace {

bool HasKnowledge(const LeaguePlayer& row) {
    return row.PlayerData->Agent && !row.PlayerData->Agent->PrimaryAcDataUrl.empty();
}

League::Player WinnerOfLostFixture(const League& league, std::string_view playerId) {
    const auto last = std::find_if(league.Fixtures.rbegin(), league.Fixtures.rend(), [&](const auto& fixture) {
        return fixture->status == FixtureState::Played &&
               (fixture->playerID_0 == playerId || fixture->playerID_1 == playerId);
    });
    if (last == league.Fixtures.rend() || !(*last)->IsLost()) return nullptr;

    const LeagueFixtures& lost = **last;
    return league.FindLeaguePlayer(lost.playerID_0 == playerId ? lost.playerID_1 : lost.playerID_0);
}

}  // namespace

League::Player ChooseTrainingOpponent(const League& league, std::string_view playerId, RandomGenerator& random) {
    const League::Player me = league.FindLeaguePlayer(playerId);
    if (!me) throw engine::ArgumentException("playerId", "User not in league");

    if (League::Player winner = WinnerOfLostFixture(league, playerId); winner && HasKnowledge(*winner)) return winner;

    const auto rating = [](const League::Player& row) { return row->PlayerData->EloRating; };
    League::Player above, below;
    for (const League::Player& row : league.LeaguePlayers) {
        if (row == me || !HasKnowledge(*row)) continue;

        if (rating(row) > rating(me) && (!above || rating(row) < rating(above))) above = row;
        if (rating(row) < rating(me) && (!below || rating(row) > rating(below))) below = row;
    }
    if (above && below) return random.Range(0, 100) < 50 ? below : above;
    return above ? above : below;
}
