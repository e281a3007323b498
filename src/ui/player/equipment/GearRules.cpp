#include "ui/player/equipment/GearRules.h"

#include <algorithm>

#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/Discounts.h"
#include "data/rules/NewMarks.h"
#include "data/rules/Ownership.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/settings/UISettings.h"

namespace UI::Player {
namespace {

template <class Item> bool IsLockedItem(const Item& item) {
    return !IsOwned(item) && !item.UnlockRequirements.Check(*Grid::PLC->PlayerData);
}

/// The items to list, in order. `isWanted` tells whether an item can still be better than what the player owns.
template <class Item> std::vector<const Item*> InOrder(std::span<const Item> items, auto isWanted) {
    const bool showsAll = !UISettings::HideOutpowerdEquipment();
    std::vector<const Item*> shown;
    for (const Item& item : items)
        if (showsAll || IsOwned(item) || isWanted(item)) shown.push_back(&item);
    std::ranges::stable_sort(shown, Data::EquipmentComparer{});
    return shown;
}

template <class Item> int FirstSelectionIndex(const std::vector<const Item*>& items, const Item* offered) {
    const PlayerData& profile = *Grid::PLC->PlayerData;
    auto first = std::ranges::find_if(items, [&](const Item* item) {
        const Data::DiscountInfo* discount = PlayerDataUtility::GetDiscount(profile, *item);
        return item == offered || (!offered && PlayerDataUtility::IsMarkedAsNew(profile, *item)) ||
               (discount && PlayerDataUtility::IsMarkedAsNew(profile, *discount));
    });
    if (first == items.end()) first = std::ranges::find_if(items, [](const Item* item) { return IsEquipped(*item); });
    return first == items.end() ? -1 : static_cast<int>(first - items.begin());
}

}  // namespace

bool IsOwned(const Data::RacketInfo& racket) {
    return Grid::PLC->IsRacketPurchased(racket);
}

bool IsOwned(const Data::EquipmentItemData& clothes) {
    return Grid::PLC->IsClothesPurchased(clothes);
}

bool IsEquipped(const Data::RacketInfo& racket) {
    return &racket == Grid::PLC->EquippedRacket();
}

bool IsEquipped(const Data::EquipmentItemData& clothes) {
    const PlayerData& profile = *Grid::PLC->PlayerData;
    return &clothes == PlayerDataUtility::GetEquippedTopClothes(profile) ||
           &clothes == PlayerDataUtility::GetEquippedBottomClothes(profile) ||
           &clothes == PlayerDataUtility::GetEquippedShoes(profile);
}

bool IsLocked(const Data::RacketInfo& racket) {
    return IsLockedItem(racket);
}

bool IsLocked(const Data::EquipmentItemData& clothes) {
    return IsLockedItem(clothes);
}

std::vector<const Data::RacketInfo*> SelectRacketsToShow() {
    const auto owned = PlayerDataUtility::GetPurchasedRackets(*Grid::PLC->PlayerData);
    return InOrder(GameConfig::RacquetList(), [&](const auto& racket) { return racket.IsActualRacket(owned); });
}

std::vector<const Data::EquipmentItemData*> SelectShoesToShow(Data::Gender gender) {
    const auto owned = PlayerDataUtility::GetPurchasedShoes(*Grid::PLC->PlayerData, gender);
    auto shoes = InOrder(GameConfig::Shoes(), [&](const auto& item) { return item.IsActualClothes(owned); });
    std::erase_if(shoes, [gender](const auto* item) { return item->Gender != gender; });
    return shoes;
}

int GetFirstSelectionIndex(const std::vector<const Data::RacketInfo*>& rackets, const Data::RacketInfo* offered) {
    return FirstSelectionIndex(rackets, offered);
}

int GetFirstSelectionIndex(const std::vector<const Data::EquipmentItemData*>& shoes,
                           const Data::EquipmentItemData* offered) {
    return FirstSelectionIndex(shoes, offered);
}

}  // namespace UI::Player
