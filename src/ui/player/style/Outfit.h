#pragma once

#include <array>

#include "data/items/EquipmentItemData.h"
#include "ui/player/window/TotalPrice.h"

namespace UI::Player {

/// Clothes that go together, as items of the catalogue. A dress is a top, and leaves no bottom.
struct Outfit {
    const Data::EquipmentItemData* Top = nullptr;
    const Data::EquipmentItemData* Bottom = nullptr;
    const Data::EquipmentItemData* Shoes = nullptr;

    /// What the player's profile says.
    static Outfit Worn();

    std::array<const Data::EquipmentItemData*, 3> Items() const { return {Top, Bottom, Shoes}; }
    /// Those that the player does not own yet, in the order in which they are worn.
    std::vector<const Data::EquipmentItemData*> ItemsToBuy() const;
    /// Of all that would have to be bought, at today's prices.
    TotalPrice Cost() const;

    bool operator==(const Outfit&) const = default;
};

}  // namespace UI::Player
