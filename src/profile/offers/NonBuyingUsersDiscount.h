#pragma once

#include <cstdint>

struct MatchEndEventArgs;

namespace Data {
struct ProductInfo;
}

namespace Hints {

/// At every fiftieth win, offers a racket and shoes for a quarter or half of the price. They are clearly better than
/// what the player owns, and cost more than the player has. This is no rule: HintDriver tries it before all rules.
class NonBuyingUsersDiscount {
public:
    static constexpr std::int32_t MinMatchesToOfferDiscount75 = 500;
    static constexpr std::int32_t MinMatchesToOfferDiscount50 = 100;
    static constexpr std::int32_t MatchesBetweenDiscounts = 250;
    static constexpr std::int32_t MatchesAfterInAppPurchase75 = 300;
    static constexpr std::int32_t MatchesAfterInAppPurchase50 = 200;

    /// Returns whether it made an offer. `args` is the match that has just ended, or none.
    static bool TryOfferDiscount(const MatchEndEventArgs* args);
    /// Called after a bought product has been credited. Unless it was one of the cheapest, the next of these offers
    /// comes later.
    static void OnProductPurchased(const Data::ProductInfo& product);
};

}  // namespace Hints
