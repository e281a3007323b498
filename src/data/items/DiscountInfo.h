#pragma once

#include <optional>
#include <string>

#include "data/items/Price.h"
#include "data/profile/StringIdLookupList.h"

// The three offers that the server makes to one player for a while. They are kept in the hints data.

namespace Data {

struct EquipmentItemData;
struct RacketInfo;

/// A cheaper racket, or cheaper clothes or shoes.
struct DiscountInfo {
    std::optional<std::int32_t> RacketId;
    std::optional<std::int32_t> ClothesId;
    std::int32_t GoldCoins = 0;
    std::int32_t PremiumCoins = 0;  // 0 when the price is in coins
    std::string DiscountId;
    std::int64_t ExpirationTime = 0;

    Price NewPrice() const;
    Price ToPrice() const { return NewPrice(); }
    const RacketInfo* GetRacket() const;
    const EquipmentItemData* GetClothes() const;

    template <class V> static void Fields(V& v) {
        v("ItemId", &DiscountInfo::RacketId);
        v("ClothesId", &DiscountInfo::ClothesId);
        v("Coins", &DiscountInfo::GoldCoins);
        v("Premium", &DiscountInfo::PremiumCoins);
        v("DiscountId", &DiscountInfo::DiscountId);
        v("ExpTS", &DiscountInfo::ExpirationTime);
    }
};

/// A store product that grants more than usual. An amount of 0 leaves the product's own.
struct IAPDiscountInfo {
    std::string ProductId;
    std::string DiscountId;
    std::int32_t PremiumCoins = 0;
    std::int32_t GoldCoins = 0;
    std::int64_t ExpirationTime = 0;

    /// `GoldCoins` takes no part.
    bool operator==(const IAPDiscountInfo& other) const;

    template <class V> static void Fields(V& v) {
        v("ProductId", &IAPDiscountInfo::ProductId);
        v("DiscountId", &IAPDiscountInfo::DiscountId);
        v("Premium", &IAPDiscountInfo::PremiumCoins);
        v("Coins", &IAPDiscountInfo::GoldCoins);
        v("ExpTS", &IAPDiscountInfo::ExpirationTime);
    }
};

/// A store product offered for the game's own coins.
struct IAPPriceInfo {
    /// The id of the catalogue's own price, which the server renews before it ends. It is no offer and gets no
    /// countdown.
    static constexpr std::string_view StandingPriceId = "standing";

    std::string ProductId;
    std::string PriceId;
    std::int32_t PremiumCoins = 0;
    std::int32_t GoldCoins = 0;  // counts when `PremiumCoins` is below 1
    std::int64_t ExpirationTime = 0;

    Price ToPrice() const;

    /// `GoldCoins` takes no part.
    bool operator==(const IAPPriceInfo& other) const;

    template <class V> static void Fields(V& v) {
        v("ProductId", &IAPPriceInfo::ProductId);
        v("PriceId", &IAPPriceInfo::PriceId);
        v("Premium", &IAPPriceInfo::PremiumCoins);
        v("Coins", &IAPPriceInfo::GoldCoins);
        v("ExpTS", &IAPPriceInfo::ExpirationTime);
    }
};

using IAPDiscountInfoCollection = StringIdLookupList<IAPDiscountInfo, &IAPDiscountInfo::ProductId>;
using IAPPriceInfoCollection = StringIdLookupList<IAPPriceInfo, &IAPPriceInfo::ProductId>;

}  // namespace Data
