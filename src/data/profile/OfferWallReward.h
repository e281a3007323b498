#pragma once

#include <cstdint>
#include <string>

namespace Data {

/// An offer of the offer wall that the player completed and has not been paid for yet.
struct OfferWallReward {
    std::string TransactionId;
    std::int32_t PremiumCoins = 0;

    template <class V> static void Fields(V& v) {
        v("TId", &OfferWallReward::TransactionId);
        v("Premium", &OfferWallReward::PremiumCoins);
    }
};

}  // namespace Data
