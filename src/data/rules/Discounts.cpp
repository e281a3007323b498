/*
 * Keeps the player's price offers in the hints data: discounts on rackets and clothes in a plain
 * vector, and discounts and prices of store products in lists keyed by product id. Offers enter
 * through the Register functions, are looked up when a price is shown, and leave through
 * RemoveIrrelevantDiscounts. Changes set IsDirty on the hints, and the new marks are kept in step
 * with the offers.
 */
#include "data/rules/Discounts.h"

#include "data/catalogue/GameDataStorage.h"
#include "data/rules/NewMarks.h"
#include "data/rules/Ownership.h"

using namespace Data;

namespace PlayerDataUtility {

namespace {

// A negative price would credit the player on purchase. Zero passes, so an item may be given away.
bool PaysThePlayer(Price price) {
    return price.Value < 0;
}

// The member pointer chooses between racket and clothes ids; a discount whose chosen id is empty
// matches nothing. The result points into the vector and lasts until that changes.
const DiscountInfo* FindDiscount(const PlayerData& playerData, std::optional<std::int32_t> DiscountInfo::*item,
                                 std::int32_t id) {
    for (const DiscountInfo& discount : playerData.Hints.Discounts) {
        if (discount.*item == id && !PaysThePlayer(discount.NewPrice())) return &discount;
    }
    return nullptr;
}

// Two empty optionals compare equal, so without the check for a value any two clothes discounts
// would match through their missing racket ids.
bool AreForTheSameItem(const DiscountInfo& a, const DiscountInfo& b) {
    return (a.RacketId && a.RacketId == b.RacketId) || (a.ClothesId && a.ClothesId == b.ClothesId);
}

// False too for a product that the catalogue does not contain.
bool CanBeOffered(const PlayerData& playerData, const std::string& productId) {
    const ProductInfo* product = GameDataStorage::GameData().FindProduct(productId);
    return product && !IsProductOwned(playerData, *product);
}

template <class Offers, class Offer>
void RegisterOffer(PlayerData& playerData, Offers& offers, std::set<std::string>& newMarks, Offer offer) {
    if (!CanBeOffered(playerData, offer.ProductId)) return;
    // An identical offer leaves everything as it is, so repeated registration neither marks it as
    // new again nor dirties the hints.
    if (const Offer* stored = offers.Find(offer.ProductId); stored && *stored == offer) return;

    // Add refuses an id that is already there, so the old offer has to go first. Remove looks at
    // the id alone and thus finds it although the terms differ.
    offers.Remove(offer);
    offers.Add(offer);
    newMarks.insert(offer.ProductId);
    playerData.Hints.IsDirty = true;
}

template <class Offers, class Condition>
void RemoveOffers(PlayerData& playerData, Offers& offers, Condition isExpired) {
    // Goes backwards because RemoveAt shifts the later elements down, and those have been checked
    // by then. Besides expired offers, it drops those whose product is now owned or gone from the
    // catalogue.
    for (int i = offers.Count() - 1; i >= 0; --i) {
        if (CanBeOffered(playerData, offers[i].ProductId) && !isExpired(offers[i])) continue;

        // Has to precede RemoveAt, after which this index no longer refers to the same offer.
        RemoveNewMark(playerData, offers[i]);
        offers.RemoveAt(i);
        playerData.Hints.IsDirty = true;
    }
}

}  // namespace

const DiscountInfo* GetDiscount(const PlayerData& playerData, const RacketInfo& racket) {
    return FindDiscount(playerData, &DiscountInfo::RacketId, racket.ID);
}

const DiscountInfo* GetDiscount(const PlayerData& playerData, const EquipmentItemData& clothes) {
    return FindDiscount(playerData, &DiscountInfo::ClothesId, clothes.Id);
}

const IAPDiscountInfo* GetDiscount(const PlayerData& playerData, const ProductInfo& product) {
    return playerData.Hints.IAPDiscounts.Find(product.Id);
}

const IAPPriceInfo* GetProductPrice(const PlayerData& playerData, const ProductInfo& product) {
    const IAPPriceInfo* price = playerData.Hints.IAPPrices.Find(product.Id);
    // A negative price is treated as no price at all, so callers need to handle null in both
    // cases.
    return price && !PaysThePlayer(price->ToPrice()) ? price : nullptr;
}

Price GetActualPrice(const PlayerData& playerData, const RacketInfo& racket) {
    const DiscountInfo* discount = GetDiscount(playerData, racket);
    return discount ? discount->NewPrice() : racket.Price;
}

Price GetActualPrice(const PlayerData& playerData, const EquipmentItemData& clothes) {
    const DiscountInfo* discount = GetDiscount(playerData, clothes);
    return discount ? discount->NewPrice() : clothes.Price;
}

// There is one discount for an item. A later one replaces it in place without a new mark; only an
// item that had none gets the mark.
void RegisterDiscount(PlayerData& playerData, const DiscountInfo& discount) {
    if (PaysThePlayer(discount.NewPrice())) return;

    playerData.Hints.IsDirty = true;
    for (DiscountInfo& stored : playerData.Hints.Discounts) {
        if (!AreForTheSameItem(discount, stored)) continue;
        stored = discount;
        return;
    }
    MarkAsNew(playerData, discount);
    playerData.Hints.Discounts.push_back(discount);
}

void RegisterDiscount(PlayerData& playerData, const IAPDiscountInfo& discount) {
    RegisterOffer(playerData, playerData.Hints.IAPDiscounts, playerData.Hints.NewIAPDiscounts, discount);
}

void RegisterIAPPrice(PlayerData& playerData, const IAPPriceInfo& price) {
    if (PaysThePlayer(price.ToPrice())) return;
    RegisterOffer(playerData, playerData.Hints.IAPPrices, playerData.Hints.NewIAPPrices, price);
}

void RemoveIrrelevantDiscounts(PlayerData& playerData, std::int64_t timestamp) {
    HintsData& hints = playerData.Hints;
    // The end is exclusive: a discount that expires at 1000 is gone at 1000. The generic parameter
    // lets one test serve both kinds of discount.
    const auto hasEnded = [timestamp](const auto& discount) { return discount.ExpirationTime <= timestamp; };

    // The marks go in a pass of their own, since after the erasure the ended discounts are no
    // longer there to name them.
    for (const DiscountInfo& discount : hints.Discounts) {
        if (hasEnded(discount)) RemoveNewMark(playerData, discount);
    }
    if (std::erase_if(hints.Discounts, hasEnded) > 0) hints.IsDirty = true;

    RemoveOffers(playerData, hints.IAPDiscounts, hasEnded);
    // Unlike a discount, a price still holds in its last millisecond.
    RemoveOffers(playerData, hints.IAPPrices,
                 [timestamp](const IAPPriceInfo& price) { return price.ExpirationTime < timestamp; });
}

}  // namespace PlayerDataUtility
