#pragma once

#include <cstdint>
#include <string>

namespace Data {

/// How a tournament ended for the player.
struct TournamentResult {
    std::string ScheduledTournamentId;
    std::int32_t Position = 0;
    std::int64_t EndTime = 0;
    std::int32_t Level = 0;

    template <class V> static void Fields(V& v) {
        v("id", &TournamentResult::ScheduledTournamentId);
        v("Place", &TournamentResult::Position);
        v("EndTS", &TournamentResult::EndTime);
        v("Level", &TournamentResult::Level);
    }
};

/// The first and second places won in one scheduled tournament, and the levels shown on their trophies.
struct TournamentCups {
    std::int32_t GoldCups = 0;
    std::int32_t GoldLevel = 0;
    std::int32_t SilverCups = 0;
    std::int32_t SilverLevel = 0;

    template <class V> static void Fields(V& v) {
        v("G", &TournamentCups::GoldCups);
        v("GL", &TournamentCups::GoldLevel);
        v("S", &TournamentCups::SilverCups);
        v("SL", &TournamentCups::SilverLevel);
    }
};

}  // namespace Data
