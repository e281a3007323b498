#pragma once

#include "data/catalogue/TournamentsData.h"
#include "data/competition/JsonLeague.h"
#include "data/competition/PlayerTournamentsData.h"

namespace Tournaments {

/// The server's tournament in the form that the profile keeps: every round has its number and its opponent. It is empty
/// when all rounds are played. Throws if the server has left an opponent out.
Data::PlayerTournamentsData ToTournamentData(const Data::JsonTournament& tournament);

/// The first tournament that runs at `now` and that the player has not been told about; none for a player who cannot
/// enter one.
const Data::TournamentScheduleRecord* FindUnannounced(const PlayerData& player, std::int64_t now);

}  // namespace Tournaments
