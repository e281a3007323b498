#pragma once

#include <string>
#include <vector>

#include "data/competition/TournamentResult.h"
#include "engine/formats/Json.h"

namespace Data {

struct TournamentScheduleRecord;

/// The player's cups by scheduled tournament, in the server's order, which is that of the trophy shelf.
class TournamentsStats {
public:
    TournamentsStats() = default;
    /// From the object that the server sends.
    explicit TournamentsStats(const engine::Json& rawTournaments);

    /// The first tournaments were saved under their city alone; this gives the id of their edition.
    static std::string ConvertTournamentId(const std::string& savedTournamentId);

    std::int32_t TotalGoldCups() const;
    /// Adds an empty entry when there is none.
    TournamentCups& GetStatsForTournament(const TournamentScheduleRecord& record);

    /// Pairs of id and cups.
    auto begin() const { return _cups.begin(); }
    auto end() const { return _cups.end(); }

private:
    TournamentCups& Entry(const std::string& id);

    std::vector<std::pair<std::string, TournamentCups>> _cups;
};

}  // namespace Data
