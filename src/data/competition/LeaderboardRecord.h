#pragma once

#include <cstdint>
#include <string>

namespace Data {

/// One row of a list of the best players.
struct LeaderboardRecord {
    bool IsBot = false;
    std::string PlayerId;
    std::string FacebookId;
    std::int32_t EloRating = 0;
    std::string Name;
    std::int32_t Level = 0;
    std::int32_t Position = 0;  // from 1; counted by the client

    template <class V> static void Fields(V& v) {
        v("Bot", &LeaderboardRecord::IsBot);
        v("PlayerId", &LeaderboardRecord::PlayerId);
        v("FBID", &LeaderboardRecord::FacebookId);
        v("ELO", &LeaderboardRecord::EloRating);
        v("Name", &LeaderboardRecord::Name);
        v("Level", &LeaderboardRecord::Level);
    }
};

}  // namespace Data
