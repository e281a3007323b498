#pragma once

#include "data/catalogue/GameConfig.h"
#include "data/profile/PlayerData.h"

/// The offers that the server has made to this player. One with a price below 0 is ignored.
namespace PlayerDataUtility {

// The offers for one item or product, or none. They may have expired: only RemoveIrrelevantDiscounts looks at the time.
const Data::DiscountInfo* GetDiscount(const PlayerData& playerData, const Data::RacketInfo& racket);
const Data::DiscountInfo* GetDiscount(const PlayerData& playerData, const Data::EquipmentItemData& clothes);
const Data::IAPDiscountInfo* GetDiscount(const PlayerData& playerData, const Data::ProductInfo& product);
const Data::IAPPriceInfo* GetProductPrice(const PlayerData& playerData, const Data::ProductInfo& product);

Data::Price GetActualPrice(const PlayerData& playerData, const Data::RacketInfo& racket);
Data::Price GetActualPrice(const PlayerData& playerData, const Data::EquipmentItemData& clothes);

/// A second discount on an item takes the place of the first, and is not marked as new again.
void RegisterDiscount(PlayerData& playerData, const Data::DiscountInfo& discount);
/// These two pass over products that are unknown or owned, and offers that are known already.
void RegisterDiscount(PlayerData& playerData, const Data::IAPDiscountInfo& discount);
void RegisterIAPPrice(PlayerData& playerData, const Data::IAPPriceInfo& price);

/// Drops what has expired or is of no use any more, with its mark.
void RemoveIrrelevantDiscounts(PlayerData& playerData, std::int64_t timestamp);

}  // namespace PlayerDataUtility
