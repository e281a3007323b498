#include "data/items/DiscountInfo.h"

#include "data/catalogue/GameConfig.h"

namespace Data {

Price DiscountInfo::NewPrice() const {
    return PremiumCoins != 0 ? Price{PremiumCoins, CurrencyType::PremiumCoins} : Price{GoldCoins, CurrencyType::Coins};
}

const RacketInfo* DiscountInfo::GetRacket() const {
    return RacketId ? GameConfig::GetRacket(*RacketId) : nullptr;
}

const EquipmentItemData* DiscountInfo::GetClothes() const {
    return ClothesId ? GameConfig::GetClothes(*ClothesId) : nullptr;
}

bool IAPDiscountInfo::operator==(const IAPDiscountInfo& other) const {
    return ProductId == other.ProductId && DiscountId == other.DiscountId && PremiumCoins == other.PremiumCoins &&
           ExpirationTime == other.ExpirationTime;
}

Price IAPPriceInfo::ToPrice() const {
    return PremiumCoins >= 1 ? Price{PremiumCoins, CurrencyType::PremiumCoins} : Price{GoldCoins, CurrencyType::Coins};
}

bool IAPPriceInfo::operator==(const IAPPriceInfo& other) const {
    return ProductId == other.ProductId && PriceId == other.PriceId && PremiumCoins == other.PremiumCoins &&
           ExpirationTime == other.ExpirationTime;
}

}  // namespace Data
