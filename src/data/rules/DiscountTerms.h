#pragma once

#include <array>

#include "data/items/Equipment.h"

/// A price cut that the game offers by itself on items for premium coins. A purchase names its id, and the server works
/// the price out again.
struct DiscountTerms {
    std::string_view DiscountId;
    std::int32_t PercentToPay;

    std::int32_t PriceOf(const Data::Equipment& item) const { return item.Price.Value * PercentToPay / 100; }
};

inline constexpr DiscountTerms BestItemDiscount{"d30best", 70}, SecondBestItemDiscount{"d50second", 50},
    HalfPriceDiscount{"d50best", 50}, QuarterPriceDiscount{"d75best", 25};
inline constexpr std::array AllDiscountTerms{BestItemDiscount, SecondBestItemDiscount, HalfPriceDiscount,
                                             QuarterPriceDiscount};
