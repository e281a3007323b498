#include "server/world/Prices.h"

#include "backend/messages/InboxMessages.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/DiscountTerms.h"
#include "data/rules/Ownership.h"

namespace Server::Prices {

namespace {

/// The end of the week after this one. Weeks begin on Mondays, and day 0 was a Thursday.
std::int64_t EndOfNextWeek(std::int64_t today) {
    const std::int64_t monday = today - (today + 3) % 7;
    return (monday + 14) * TimeUtility::DayLength;
}

Data::IAPPriceInfo StandingPrice(const Data::ProductInfo& product, std::int64_t today) {
    Data::IAPPriceInfo price{.ProductId = product.Id,
                             .PriceId = std::string(Data::IAPPriceInfo::StandingPriceId),
                             .ExpirationTime = EndOfNextWeek(today)};
    const bool isPremium = product.InGamePrice.Currency == Data::CurrencyType::PremiumCoins;
    (isPremium ? price.PremiumCoins : price.GoldCoins) = product.InGamePrice.Value;
    return price;
}

/// If there are two offers for a product, the later one counts.
template <class Collection>
void AddPosted(Collection& offers, Store& store, const std::string& playerId, std::string_view type,
               bool onlyConfirmed) {
    for (const auto& offer : store.Inbox.RunningOffers<typename Collection::value_type>(playerId, type, store.Now())) {
        if (onlyConfirmed && !offer.IsConfirmed) continue;
        offers.Remove(offer.Data);
        offers.Add(offer.Data);
    }
}

}  // namespace

std::optional<Data::Price> Discounted(Store& store, const std::string& playerId, const Data::Equipment& item,
                                      const Data::DiscountInfo& wanted) {
    std::optional<Data::Price> price;
    for (const DiscountTerms& terms : AllDiscountTerms) {
        if (terms.DiscountId != wanted.DiscountId || item.Price.Currency != Data::CurrencyType::PremiumCoins) continue;
        price = {terms.PriceOf(item), item.Price.Currency};
    }
    for (const auto& offer :
         store.Inbox.RunningOffers<Data::DiscountInfo>(playerId, NotificationType::Discount, store.Now())) {
        const Data::DiscountInfo& posted = offer.Data;
        const bool isForItem =
            wanted.RacketId ? posted.RacketId == wanted.RacketId : posted.ClothesId == wanted.ClothesId;
        if (isForItem && posted.DiscountId == wanted.DiscountId) price = posted.NewPrice();
    }
    return price;
}

Data::Price Of(Store& store, const PlayerData& profile, const Data::ProductInfo& product) {
    Data::IAPPriceInfoCollection posted;
    AddPosted(posted, store, profile.ID, NotificationType::IAPPrice, /*onlyConfirmed*/ false);
    if (const Data::IAPPriceInfo* price = posted.Find(product.Id)) return price->ToPrice();

    return profile.IsDeveloper ? Data::Price::Zero : product.InGamePrice;
}

Data::IAPDiscountInfoCollection ProductDiscounts(Store& store, const std::string& playerId) {
    Data::IAPDiscountInfoCollection discounts;
    AddPosted(discounts, store, playerId, NotificationType::IAPDiscount, /*onlyConfirmed*/ false);
    return discounts;
}

void WriteIntoHints(Store& store, PlayerData& profile) {
    Data::HintsData& hints = profile.Hints;
    hints.IAPPrices.Clear();
    hints.IAPDiscounts.Clear();
    for (const Data::ProductInfo& product : GameConfig::InAppProducts()) {
        if (profile.IsDeveloper || PlayerDataUtility::IsProductOwned(profile, product)) continue;
        hints.IAPPrices.Add(StandingPrice(product, store.Today()));
    }

    // A client opens no window for an offer that is already in the hints. So an offer that is not confirmed is left
    // out: its message will show it.
    AddPosted(hints.IAPPrices, store, profile.ID, NotificationType::IAPPrice, /*onlyConfirmed*/ true);
    AddPosted(hints.IAPDiscounts, store, profile.ID, NotificationType::IAPDiscount, /*onlyConfirmed*/ true);
}

}  // namespace Server::Prices
