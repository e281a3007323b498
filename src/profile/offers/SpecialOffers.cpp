#include "profile/offers/SpecialOffers.h"

#include "core/session/Grid.h"
#include "data/catalogue/GameData.h"

namespace SpecialOffers {

void Update(const PlayerData& profile) {
    for (Data::ProductInfo& product : Grid::Data().Products) {
        if (product.Category != Data::ProductCategory::SpecialOffer) continue;

        const auto offer = std::ranges::find(profile.SpecialOffers, product.Id, &Data::SpecialOfferInfo::ProductId);
        product.ExpirationTime = offer == profile.SpecialOffers.end() ? 0 : offer->ExpirationTimestamp;
    }
}

void Remove(PlayerData& profile, const Data::ProductInfo& product) {
    if (Data::ProductInfo* listed = Grid::Data().FindProduct(product.Id)) listed->ExpirationTime = 0;

    const auto offer = std::ranges::find(profile.SpecialOffers, product.Id, &Data::SpecialOfferInfo::ProductId);
    if (offer != profile.SpecialOffers.end()) profile.SpecialOffers.erase(offer);
}

void RemoveWithItem(PlayerData& profile, std::vector<std::int32_t> Data::ProductInfo::*items, std::int32_t itemId) {
    for (const Data::SpecialOfferInfo& offer : std::vector(profile.SpecialOffers)) {
        const Data::ProductInfo* product = Grid::Data().FindProduct(offer.ProductId);
        if (product && std::ranges::count(product->*items, itemId) > 0) Remove(profile, *product);
    }
}

}  // namespace SpecialOffers
