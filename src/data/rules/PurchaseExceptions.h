/*
 * Exceptions for a purchase that cannot go on: either the balance does not cover the price, or the
 * player already owns the item, which the message names by its id.
 */
#pragma once

#include "data/items/EquipmentItemData.h"
#include "data/items/RacketInfo.h"
#include "engine/base/Exception.h"
#include "engine/base/Format.h"

// The profile controller's tasks turn these into error codes; no screen sees them.

class NotEnoughCurrencyException : public engine::Exception {
public:
    NotEnoughCurrencyException(Data::Price price, std::int32_t balance)
        : Exception(engine::Format("Cannot pay {0}. Has only {1}.", price, balance)), Price(price) {}

    // Kept beside the message so that a handler can read the price without parsing text.
    Data::Price Price;
};

class AlreadyPurchasedException : public engine::Exception {
public:
    explicit AlreadyPurchasedException(const Data::RacketInfo& racket)
        : Exception(engine::Format("Racket '{0}' is already purchased", racket.ID)) {}
    explicit AlreadyPurchasedException(const Data::EquipmentItemData& clothes)
        : Exception(engine::Format("Clothes '{0}' is already purchased", clothes.Id)) {}
};
