#pragma once

#include "data/catalogue/ProductInfo.h"
#include "data/items/Equipment.h"
#include "server/store/Store.h"

/// What a player must pay. That depends on the catalogue and on the offers in their inbox, but never on their hints,
/// which the client can change.
namespace Server::Prices {

/// `wanted` names the discount and the item. Returns none if the player has no such discount.
std::optional<Data::Price> Discounted(Store& store, const std::string& playerId, const Data::Equipment& item,
                                      const Data::DiscountInfo& wanted);

/// A developer pays nothing, unless their inbox has a price for the product.
Data::Price Of(Store& store, const PlayerData& profile, const Data::ProductInfo& product);
/// The offers of more coins for a product that are valid now.
Data::IAPDiscountInfoCollection ProductDiscounts(Store& store, const std::string& playerId);

/// Writes the products' prices into the hints of a client that is starting.
void WriteIntoHints(Store& store, PlayerData& profile);

}  // namespace Server::Prices
