#pragma once

#include "data/catalogue/ProductInfo.h"
#include "data/items/Equipment.h"
#include "server/store/Store.h"

/// What things cost a player. It comes from the catalogue and from the offers that were posted to them, never from
/// their hints: those are the client's to write.
namespace Server::Prices {

/// `wanted` names the discount and the item. None when the player has no such discount.
std::optional<Data::Price> Discounted(Store& store, const std::string& playerId, const Data::Equipment& item,
                                      const Data::DiscountInfo& wanted);

/// A developer pays nothing, unless a price was posted to them.
Data::Price Of(Store& store, const PlayerData& profile, const Data::ProductInfo& product);
/// The running offers to get more of a product.
Data::IAPDiscountInfoCollection ProductDiscounts(Store& store, const std::string& playerId);

/// Tells a client that is starting what the products cost.
void WriteIntoHints(Store& store, PlayerData& profile);

}  // namespace Server::Prices
