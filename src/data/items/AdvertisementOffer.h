#pragma once

#include <cstdint>
#include <string>

/// Coins for watching videos. All of them: GameConfig::AdvertisementOffers.
struct AdvertisementOffer {
    std::string Id;
    std::int32_t AdsCount = 0;
    std::int32_t CoinsReward = 0;
    bool CustomReward = false;
};
