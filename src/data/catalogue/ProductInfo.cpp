#include "data/catalogue/ProductInfo.h"

#include "core/text/LocalizationManager.h"
#include "core/util/TimeUtility.h"
#include "core/util/Utils.h"
#include "data/profile/PlayerCurrency.h"

namespace Data {

namespace {

std::int64_t DurationMs(std::int32_t days) {
    return days == Unlimited ? Unlimited : TimeUtility::DaysToMilliseconds(days);
}

}  // namespace

void ProductInfo::SetStorePrice(std::string text, float value, std::string currency) {
    _priceText = std::move(text);
    PriceValue = value;
    PriceCurrency = std::move(currency);
}

std::int64_t ProductInfo::PremiumStatusDurationMs() const {
    return DurationMs(PremiumStatusDuration);
}

std::int64_t ProductInfo::UnlimitedGameplayDurationMs() const {
    return DurationMs(UnlimitedGameplayDuration);
}

std::int32_t ProductInfo::Advantage() const {
    if (!BaseProduct) return 0;

    const auto coins = GoldCoins > 0 ? &ProductInfo::GoldCoins : &ProductInfo::PremiumCoins;
    const auto price =
        PriceCurrency == BaseProduct->PriceCurrency ? &ProductInfo::PriceValue : &ProductInfo::ReferenceUsdPriceValue;
    if (this->*coins == 0 || BaseProduct->*price <= 0.01f) return 0;

    const float fairAmount = this->*price * static_cast<float>(BaseProduct->*coins) / BaseProduct->*price;
    const float extra = static_cast<float>(this->*coins) - fairAmount;
    if (extra < 0 || fairAmount <= 0) return 0;
    return Utils::RoundTo(extra * 100 / fairAmount, 5);
}

std::string ProductInfo::LocalizedName() const {
    return LocalizationManager::Text(NameKey);
}

std::string ProductInfo::LocalizedDescription() const {
    return LocalizationManager::Text(DescriptionKey);
}

}  // namespace Data
