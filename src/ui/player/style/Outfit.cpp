#include "ui/player/style/Outfit.h"

#include "core/session/Grid.h"
#include "data/rules/Discounts.h"
#include "data/rules/Ownership.h"
#include "profile/controller/PlayerController.h"

namespace UI::Player {

Outfit Outfit::Worn() {
    return {Grid::PLC->CharacterTopClothes(), PlayerDataUtility::GetEquippedBottomClothes(*Grid::PLC->PlayerData),
            &Grid::PLC->CharacterShoes()};
}

std::vector<const Data::EquipmentItemData*> Outfit::ItemsToBuy() const {
    std::vector<const Data::EquipmentItemData*> items;
    for (const Data::EquipmentItemData* item : Items())
        if (item && !Grid::PLC->IsClothesPurchased(*item)) items.push_back(item);
    return items;
}

TotalPrice Outfit::Cost() const {
    TotalPrice cost;
    for (const Data::EquipmentItemData* item : ItemsToBuy())
        cost.Add(PlayerDataUtility::GetActualPrice(*Grid::PLC->PlayerData, *item));
    return cost;
}

}  // namespace UI::Player
