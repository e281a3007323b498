#pragma once

#include <array>

#include "data/items/EquipmentItemData.h"
#include "ui/player/window/TotalPrice.h"

namespace UI::Player {

/// Clothes of the catalogue that are worn together. A dress is a top; with it there is no bottom.
struct Outfit {
    const Data::EquipmentItemData* Top = nullptr;
    const Data::EquipmentItemData* Bottom = nullptr;
    const Data::EquipmentItemData* Shoes = nullptr;

    /// What the player wears according to the profile.
    static Outfit Worn();

    std::array<const Data::EquipmentItemData*, 3> Items() const { return {Top, Bottom, Shoes}; }
    /// The items that the player does not own yet, in the order top, bottom, shoes.
    std::vector<const Data::EquipmentItemData*> ItemsToBuy() const;
    /// The present price of all the items that would have to be bought.
    TotalPrice Cost() const;

    bool operator==(const Outfit&) const = default;
};

}  // namespace UI::Player
