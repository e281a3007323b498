#pragma once

#include <cstdint>

struct MatchEndEventArgs;

namespace Data {
struct ProductInfo;
}

namespace Hints {

/// At every fiftieth win, offers a player who cannot afford them a racket and shoes that are clearly better than their
/// own, for a quarter of the price or for half. It is no rule: HintDriver tries it before all of those.
class NonBuyingUsersDiscount {
public:
    static constexpr std::int32_t MinMatchesToOfferDiscount75 = 500;
    static constexpr std::int32_t MinMatchesToOfferDiscount50 = 100;
    static constexpr std::int32_t MatchesBetweenDiscounts = 250;
    static constexpr std::int32_t MatchesAfterInAppPurchase75 = 300;
    static constexpr std::int32_t MatchesAfterInAppPurchase50 = 200;

    /// Tells whether it made an offer. `args` is the match that has just ended, or none.
    static bool TryOfferDiscount(const MatchEndEventArgs* args);
    /// After a bought product has been credited: any but the cheapest puts these offers off.
    static void OnProductPurchased(const Data::ProductInfo& product);
};

}  // namespace Hints
