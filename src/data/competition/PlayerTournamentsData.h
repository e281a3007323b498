#pragma once

#include <string>
#include <vector>

#include "data/competition/LeagueFixtures.h"

namespace Data {

/// The player's entry in a tournament.
struct PlayerTournamentsData {
    std::string CurrentTournament;  // the id of a schedule record; empty when none is joined
    std::int64_t EndTime = 0;       // of the entry; not set when 0 or less
    std::vector<LeagueFixtures> Fixtures;
    std::int32_t Level = 0;

    template <class V> static void Fields(V& v) {
        v("ID", &PlayerTournamentsData::CurrentTournament);
        v("EndTS", &PlayerTournamentsData::EndTime);
        v("Fixtures", &PlayerTournamentsData::Fixtures);
        v("Level", &PlayerTournamentsData::Level);
    }
};

}  // namespace Data
