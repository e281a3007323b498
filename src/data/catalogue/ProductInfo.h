#pragma once

#include <string>
#include <vector>

#include "data/items/Price.h"
#include "engine/base/Enum.h"
#include "engine/math/Color.h"

namespace Data {

enum class InAppProductType { Consumable, NonConsumable, Subscription };
ENUM_NAMES(InAppProductType, Consumable, NonConsumable, Subscription)

/// Which list of the shop shows a product. `Consumable` are the coin packs.
enum class ProductCategory {
    Consumable,
    PremiumStatus,
    Hidden,
    SpecialOffer,
    CustomMatchDuration,
    UnlimitedGameplay,
    SkillPoints
};
ENUM_NAMES(ProductCategory, Consumable, PremiumStatus, Hidden, SpecialOffer, CustomMatchDuration, UnlimitedGameplay,
           SkillPoints)

/// Something that the store sells: GameData::FindProduct.
struct ProductInfo {
    std::string Id;
    InAppProductType ProductType = InAppProductType::Consumable;
    ProductCategory Category = ProductCategory::Consumable;
    std::string AppStoreId;
    std::string GooglePlayId;
    std::string WindowsStoreId;
    std::string SteamId;
    std::string MacAppStoreId;

    Data::Price InGamePrice;  // what players pay; only developers go the way of money

    // What it grants.
    std::int32_t GoldCoins = 0;
    std::int32_t PremiumCoins = 0;
    std::int32_t SkillPoints = 0;
    std::int32_t Energy = 0;
    std::int32_t PremiumStatusDuration = 0;  // these two in days; -1 without end
    std::int32_t UnlimitedGameplayDuration = 0;
    bool CustomMatchDuration = false;
    std::vector<std::int32_t> Rackets;
    std::vector<std::int32_t> Clothes;

    // Its card.
    std::string NameKey;
    std::string DescriptionKey;
    std::string Icon;
    std::string Background;
    engine::Color GradientTop = engine::Color::White;
    engine::Color GradientBottom = engine::Color::Hex(0x888888);
    std::int32_t Discount = 0;  // the percentage on a special offer
    std::string BaseProductId;
    const ProductInfo* BaseProduct = nullptr;  // what `Advantage` compares it with
    float ReferenceUsdPriceValue = 0.99f;

    // Set while the game runs.
    std::int64_t ExpirationTime = -1;  // of the player's special offer; 0 when there is none
    float PriceValue = 0;
    std::string PriceCurrency;

    /// What the store asks for it.
    void SetStorePrice(std::string text, float value, std::string currency);
    /// "NA" until the store has told its price.
    std::string LocalizedPriceString() const { return _priceText.empty() ? "NA" : _priceText; }

    std::int64_t PremiumStatusDurationMs() const;
    std::int64_t UnlimitedGameplayDurationMs() const;

    /// How many percent more it gives for the money than its base product, in steps of 5.
    std::int32_t Advantage() const;

    std::string LocalizedName() const;
    std::string LocalizedDescription() const;

    template <class V> static void Fields(V& v) {
        v("Id", &ProductInfo::Id);
        v("ProductType", &ProductInfo::ProductType);
        v("Category", &ProductInfo::Category);
        v("AppStoreId", &ProductInfo::AppStoreId);
        v("GooglePlayId", &ProductInfo::GooglePlayId);
        v("WindowsStoreId", &ProductInfo::WindowsStoreId);
        v("SteamId", &ProductInfo::SteamId);
        v("MacAppStoreId", &ProductInfo::MacAppStoreId);
        v("InGamePrice", &ProductInfo::InGamePrice);
        v("GoldCoins", &ProductInfo::GoldCoins);
        v("PremiumCoins", &ProductInfo::PremiumCoins);
        v("SkillPoints", &ProductInfo::SkillPoints);
        v("Energy", &ProductInfo::Energy);
        v("PremiumStatusDuration", &ProductInfo::PremiumStatusDuration);
        v("UnlimitedGameplayDuration", &ProductInfo::UnlimitedGameplayDuration);
        v("CustomMatchDuration", &ProductInfo::CustomMatchDuration);
        v("Rackets", &ProductInfo::Rackets);
        v("Clothes", &ProductInfo::Clothes);
        v("NameKey", &ProductInfo::NameKey);
        v("DescriptionKey", &ProductInfo::DescriptionKey);
        v("Icon", &ProductInfo::Icon);
        v("Background", &ProductInfo::Background);
        v("Discount", &ProductInfo::Discount);
        v("BaseProduct", &ProductInfo::BaseProductId);
        v("ReferenceUsdPriceValue", &ProductInfo::ReferenceUsdPriceValue);
    }

private:
    std::string _priceText;
};

}  // namespace Data
