#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Enum.h"

namespace Data {

enum class CurrencyType {
    None = -1,
    Coins = 0,
    PremiumCoins = 2,
    Energy,
    QuickMatchEnergy,
    TrainingPoint,
    MirrorTrainingPoint
};
ENUM_NAMES(CurrencyType, None, Coins, PremiumCoins, Energy, QuickMatchEnergy, TrainingPoint, MirrorTrainingPoint)

/// An amount in one currency.
struct Price {
    std::int32_t Value = 0;
    CurrencyType Currency = CurrencyType::Coins;

    static const Price Zero;

    constexpr bool IsFree() const { return Value == 0; }

    /// The percentage on a sale's label when this full price drops to `discountedPrice`: a multiple of 5, but
    /// never 0 or 100 for a sale that is neither. Currencies are ignored.
    std::int32_t GetRoundDiscountValue(Price discountedPrice) const;

    /// For logs and reports: "Free", "5 Coins".
    std::string ToString() const;

    /// Free is free in any currency.
    constexpr bool operator==(const Price& other) const {
        return Value == other.Value && (IsFree() || Currency == other.Currency);
    }

    template <class V> static void Fields(V& v) {
        v("Value", &Price::Value);
        v("Currency", &Price::Currency);
    }
};

inline constexpr Price Price::Zero{};

}  // namespace Data
