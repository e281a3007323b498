#pragma once

#include "data/catalogue/ProductInfo.h"
#include "data/profile/PlayerData.h"

/// Keeps the special offers of the catalogue equal to those of the profile. The shop shows such a product until its
/// `ExpirationTime`.
namespace SpecialOffers {

/// Called at a login.
void Update(const PlayerData& profile);
void Remove(PlayerData& profile, const Data::ProductInfo& product);
/// Ends the offers that contain an item that the player has bought separately.
void RemoveWithItem(PlayerData& profile, std::vector<std::int32_t> Data::ProductInfo::*items, std::int32_t itemId);

}  // namespace SpecialOffers
