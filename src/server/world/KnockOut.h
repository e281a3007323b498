#pragma once

#include "data/catalogue/TournamentsData.h"
#include "server/store/Store.h"

/// A person's way through a tournament. It is kept in their profile, in `Tournaments`.
namespace Server::KnockOut {

/// Enters the player, who has paid, and picks the opponents of all rounds.
void Begin(Store& store, PlayerData& profile, const Data::TournamentScheduleRecord& run);

/// After the next round has got its result. With a loss or the final the tournament ends: the prize is credited and
/// the message posted.
void RecordResult(Store& store, PlayerData& profile, const LeagueFixtures& fixture);

/// Running out of time is losing the next round, unless that is being played.
void Settle(Store& store, const std::string& playerId);

}  // namespace Server::KnockOut
