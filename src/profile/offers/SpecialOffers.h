#pragma once

#include "data/catalogue/ProductInfo.h"
#include "data/profile/PlayerData.h"

/// Keeps the catalogue's special offers in step with the profile's: the shop shows a product until its
/// `ExpirationTime`.
namespace SpecialOffers {

/// At a login.
void Update(const PlayerData& profile);
void Remove(PlayerData& profile, const Data::ProductInfo& product);
/// Ends the offers whose rackets or clothes hold an item that the player has bought by itself.
void RemoveWithItem(PlayerData& profile, std::vector<std::int32_t> Data::ProductInfo::*items, std::int32_t itemId);

}  // namespace SpecialOffers
