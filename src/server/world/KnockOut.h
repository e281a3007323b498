#pragma once

#include "data/catalogue/TournamentsData.h"
#include "server/store/Store.h"

/// A person's way through a tournament. It is stored in their profile, in `Tournaments`.
namespace Server::KnockOut {

/// Begins the tournament for a player who has paid, and chooses the opponents of all rounds.
void Begin(Store& store, Player& player, const Data::TournamentScheduleRecord& run);

/// To be called when the next round has a result. With a defeat or the final the tournament ends: the prize is added to
/// the wallet, and a message goes to the inbox.
void RecordResult(Store& store, PlayerData& profile, const LeagueFixtures& fixture);

/// When the tournament's time is up, the next round counts as lost, unless it is being played.
void Settle(Store& store, const std::string& playerId);

}  // namespace Server::KnockOut
