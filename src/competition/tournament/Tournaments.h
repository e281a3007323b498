#pragma once

#include "data/catalogue/TournamentsData.h"
#include "data/competition/JsonLeague.h"
#include "data/competition/PlayerTournamentsData.h"

namespace Tournaments {

/// The entry as the profile keeps it: every round has its number and its opponent. It is empty once all rounds are
/// played. Throws when the server has left an opponent out.
Data::PlayerTournamentsData ToTournamentData(const Data::JsonTournament& tournament);

/// The first that runs at `now` and that the player has not been told of. None for a player who cannot enter one.
const Data::TournamentScheduleRecord* FindUnannounced(const PlayerData& player, std::int64_t now);

}  // namespace Tournaments
