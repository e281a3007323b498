#include "data/rules/NewMarks.h"

#include "data/rules/Ownership.h"

using namespace Data;

namespace PlayerDataUtility {

namespace {

/// Asks for a save when something has changed, and passes that on.
bool Note(PlayerData& playerData, bool changed) {
    playerData.Hints.IsDirty |= changed;
    return changed;
}

template <class Condition>
bool RemoveMarksUnless(PlayerData& playerData, Collections::IndexedSet<std::int32_t>& itemMarks,
                       std::set<std::int32_t>& discountMarks, std::optional<std::int32_t> DiscountInfo::*discounted,
                       Condition isWorthBuying) {
    std::vector<std::int32_t> candidates(itemMarks.begin(), itemMarks.end());
    for (const DiscountInfo& discount : playerData.Hints.Discounts) {
        if (discount.*discounted) candidates.push_back(*(discount.*discounted));
    }

    bool removed = false;
    for (const std::int32_t id : candidates) {
        if (isWorthBuying(id)) continue;
        removed |= itemMarks.Remove(id);
        removed |= discountMarks.erase(id) > 0;
    }
    return Note(playerData, removed);
}

}  // namespace

void MarkAsNew(PlayerData& playerData, const RacketInfo& racket) {
    Note(playerData, playerData.Hints.NewRackets.Add(racket.ID));
}

bool IsMarkedAsNew(const PlayerData& playerData, const RacketInfo& racket) {
    return playerData.Hints.NewRackets.Contains(racket.ID);
}

bool RemoveNewMark(PlayerData& playerData, const RacketInfo& racket) {
    return Note(playerData, playerData.Hints.NewRackets.Remove(racket.ID));
}

void MarkAsNew(PlayerData& playerData, const EquipmentItemData& clothes) {
    Note(playerData, playerData.Hints.NewClothes.Add(clothes.Id));
}

bool IsMarkedAsNew(const PlayerData& playerData, const EquipmentItemData& clothes) {
    return playerData.Hints.NewClothes.Contains(clothes.Id);
}

bool RemoveNewMark(PlayerData& playerData, const EquipmentItemData& clothes) {
    return Note(playerData, playerData.Hints.NewClothes.Remove(clothes.Id));
}

void MarkAsNew(PlayerData& playerData, const ProductInfo& product) {
    Note(playerData, playerData.Hints.NewProducts.insert(product.Id).second);
}

bool IsMarkedAsNew(const PlayerData& playerData, const ProductInfo& product) {
    return playerData.Hints.NewProducts.contains(product.Id);
}

bool RemoveNewMark(PlayerData& playerData, const ProductInfo& product) {
    return Note(playerData, playerData.Hints.NewProducts.erase(product.Id) > 0);
}

void MarkAsNew(PlayerData& playerData, const DiscountInfo& discount) {
    if (discount.RacketId) {
        playerData.Hints.NewRacketDiscounts.insert(*discount.RacketId);
    } else if (discount.ClothesId) {
        playerData.Hints.NewClothesDiscounts.insert(*discount.ClothesId);
    }
}

bool IsMarkedAsNew(const PlayerData& playerData, const DiscountInfo& discount) {
    if (discount.RacketId) return playerData.Hints.NewRacketDiscounts.contains(*discount.RacketId);
    return discount.ClothesId && playerData.Hints.NewClothesDiscounts.contains(*discount.ClothesId);
}

bool RemoveNewMark(PlayerData& playerData, const DiscountInfo& discount) {
    HintsData& hints = playerData.Hints;
    return Note(playerData, (discount.RacketId && hints.NewRacketDiscounts.erase(*discount.RacketId) > 0) ||
                                (discount.ClothesId && hints.NewClothesDiscounts.erase(*discount.ClothesId) > 0));
}

bool IsMarkedAsNew(const PlayerData& playerData, const IAPDiscountInfo& discount) {
    return playerData.Hints.NewIAPDiscounts.contains(discount.ProductId);
}

bool RemoveNewMark(PlayerData& playerData, const IAPDiscountInfo& discount) {
    return Note(playerData, playerData.Hints.NewIAPDiscounts.erase(discount.ProductId) > 0);
}

bool IsMarkedAsNew(const PlayerData& playerData, const IAPPriceInfo& price) {
    return playerData.Hints.NewIAPPrices.contains(price.ProductId);
}

bool RemoveNewMark(PlayerData& playerData, const IAPPriceInfo& price) {
    return Note(playerData, playerData.Hints.NewIAPPrices.erase(price.ProductId) > 0);
}

bool IsMarkedAsNew(const PlayerData& playerData, const LeagueCupData& cup) {
    return !playerData.Hints.ViewedLeagueTrophies.contains(cup.MarkerId);
}

bool RemoveNewMark(PlayerData& playerData, const LeagueCupData& cup) {
    return Note(playerData, playerData.Hints.ViewedLeagueTrophies.insert(cup.MarkerId).second);
}

bool IsMarkedAsNew(const PlayerData& playerData, const TournamentTrophyData& trophy) {
    return !playerData.Hints.ViewedTournamentTrophies.contains(trophy.MarkerId);
}

bool RemoveNewMark(PlayerData& playerData, const TournamentTrophyData& trophy) {
    return Note(playerData, playerData.Hints.ViewedTournamentTrophies.insert(trophy.MarkerId).second);
}

bool RemoveIrrelevantNewMarksForRackets(PlayerData& playerData) {
    const auto owned = GetPurchasedRackets(playerData);
    const auto isWorthBuying = [&](std::int32_t id) {
        const RacketInfo* racket = GameConfig::GetRacket(id);
        return racket && racket->IsActualRacket(owned);
    };
    HintsData& hints = playerData.Hints;
    return RemoveMarksUnless(playerData, hints.NewRackets, hints.NewRacketDiscounts, &DiscountInfo::RacketId,
                             isWorthBuying);
}

bool RemoveIrrelevantNewMarksForClothes(PlayerData& playerData) {
    const auto isWorthBuying = [&](std::int32_t id) {
        const EquipmentItemData* clothes = GameConfig::GetClothes(id);
        return clothes && clothes->IsActualClothes(GetPurchasedShoes(playerData, clothes->Gender));
    };
    HintsData& hints = playerData.Hints;
    return RemoveMarksUnless(playerData, hints.NewClothes, hints.NewClothesDiscounts, &DiscountInfo::ClothesId,
                             isWorthBuying);
}

bool RemoveAllIrrelevantNewMarks(PlayerData& playerData) {
    const bool fromClothes = RemoveIrrelevantNewMarksForClothes(playerData);
    const bool fromRackets = RemoveIrrelevantNewMarksForRackets(playerData);
    return fromClothes || fromRackets;
}

}  // namespace PlayerDataUtility
