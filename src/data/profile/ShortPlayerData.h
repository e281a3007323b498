#pragma once

#include <cstdint>
#include <memory>
#include <string>

struct PlayerData;

namespace Data {

/// Another player as lists give them.
struct ShortPlayerData {
    std::string Id;
    std::string Name;
    std::string FacebookId;
    std::int32_t EloRating = 0;
    std::int32_t CharacterId = 0;

    /// A complete profile, good for showing the player or playing against them.
    std::shared_ptr<PlayerData> ToPlayerData() const;

    template <class V> static void Fields(V& v) {
        v("ID", &ShortPlayerData::Id);
        v("Name", &ShortPlayerData::Name);
        v("FBID", &ShortPlayerData::FacebookId);
        v("ELO", &ShortPlayerData::EloRating);
        v("CID", &ShortPlayerData::CharacterId);
    }
};

}  // namespace Data
