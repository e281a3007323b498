#pragma once

#include <vector>

#include "data/items/EquipmentItemData.h"
#include "data/items/RacketInfo.h"

// What the lists of rackets and shoes need to know about an item, for the player who is logged in.
namespace UI::Player {

bool IsOwned(const Data::RacketInfo& racket);
bool IsOwned(const Data::EquipmentItemData& clothes);
bool IsEquipped(const Data::RacketInfo& racket);
bool IsEquipped(const Data::EquipmentItemData& clothes);
/// Whether the player neither owns the item nor can buy it yet.
bool IsLocked(const Data::RacketInfo& racket);
bool IsLocked(const Data::EquipmentItemData& clothes);

// The items to list, in the order in which they unlock. If the player has chosen so, items that are not better than
// what they own are left out.
std::vector<const Data::RacketInfo*> SelectRacketsToShow();
std::vector<const Data::EquipmentItemData*> SelectShoesToShow(Data::Gender gender);

// The item at which a list opens: the first one that is offered or has a new discount, or, if nothing is offered, that
// is new; otherwise the equipped one, or -1.
int GetFirstSelectionIndex(const std::vector<const Data::RacketInfo*>& rackets, const Data::RacketInfo* offered);
int GetFirstSelectionIndex(const std::vector<const Data::EquipmentItemData*>& shoes,
                           const Data::EquipmentItemData* offered);

}  // namespace UI::Player
