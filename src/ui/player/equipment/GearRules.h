#pragma once

#include <vector>

#include "data/items/EquipmentItemData.h"
#include "data/items/RacketInfo.h"

// What the lists of rackets and shoes ask about their items, for the player who is logged in.
namespace UI::Player {

bool IsOwned(const Data::RacketInfo& racket);
bool IsOwned(const Data::EquipmentItemData& clothes);
bool IsEquipped(const Data::RacketInfo& racket);
bool IsEquipped(const Data::EquipmentItemData& clothes);
/// Neither owned nor to be had yet.
bool IsLocked(const Data::RacketInfo& racket);
bool IsLocked(const Data::EquipmentItemData& clothes);

// In the order in which they unlock. By the player's setting, without those that cannot beat what is owned.
std::vector<const Data::RacketInfo*> SelectRacketsToShow();
std::vector<const Data::EquipmentItemData*> SelectShoesToShow(Data::Gender gender);

// The first that is offered, has a new discount, or is new while nothing is offered; else the equipped one, or -1.
int GetFirstSelectionIndex(const std::vector<const Data::RacketInfo*>& rackets, const Data::RacketInfo* offered);
int GetFirstSelectionIndex(const std::vector<const Data::EquipmentItemData*>& shoes,
                           const Data::EquipmentItemData* offered);

}  // namespace UI::Player
