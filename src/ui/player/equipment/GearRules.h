#pragma once

#include <vector>

#include "data/items/RacketInfo.h"

// What the list of rackets asks about its items, for the player who is logged in.
namespace UI::Player {

bool IsOwned(const Data::RacketInfo& racket);
bool IsEquipped(const Data::RacketInfo& racket);
/// Neither owned nor to be had yet.
bool IsLocked(const Data::RacketInfo& racket);

/// In the order in which they unlock. By the player's setting, without those that cannot beat what is owned.
std::vector<const Data::RacketInfo*> SelectRacketsToShow();

/// The first that is offered, has a new discount, or is new while nothing is offered; else the equipped one, or -1.
int GetFirstSelectionIndex(const std::vector<const Data::RacketInfo*>& rackets, const Data::RacketInfo* offered);

}  // namespace UI::Player
