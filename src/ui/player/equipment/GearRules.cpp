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

bool IsOwned(const Data::RacketInfo& racket) {
    return Grid::PLC->IsRacketPurchased(racket);
}

bool IsEquipped(const Data::RacketInfo& racket) {
    return &racket == Grid::PLC->EquippedRacket();
}

bool IsLocked(const Data::RacketInfo& racket) {
    return !IsOwned(racket) && !racket.UnlockRequirements.Check(*Grid::PLC->PlayerData);
}

std::vector<const Data::RacketInfo*> SelectRacketsToShow() {
    const auto owned = PlayerDataUtility::GetPurchasedRackets(*Grid::PLC->PlayerData);
    const bool showsAll = !UISettings::HideOutpowerdEquipment();

    std::vector<const Data::RacketInfo*> shown;
    for (const Data::RacketInfo& racket : GameConfig::RacquetList())
        if (showsAll || IsOwned(racket) || racket.IsActualRacket(owned)) shown.push_back(&racket);
    std::ranges::stable_sort(shown, Data::EquipmentComparer{});
    return shown;
}

int GetFirstSelectionIndex(const std::vector<const Data::RacketInfo*>& rackets, const Data::RacketInfo* offered) {
    const PlayerData& profile = *Grid::PLC->PlayerData;
    auto first = std::ranges::find_if(rackets, [&](const Data::RacketInfo* racket) {
        const Data::DiscountInfo* discount = PlayerDataUtility::GetDiscount(profile, *racket);
        return racket == offered || (!offered && PlayerDataUtility::IsMarkedAsNew(profile, *racket)) ||
               (discount && PlayerDataUtility::IsMarkedAsNew(profile, *discount));
    });
    if (first == rackets.end()) first = std::ranges::find(rackets, Grid::PLC->EquippedRacket());
    return first == rackets.end() ? -1 : static_cast<int>(first - rackets.begin());
}

}  // namespace UI::Player
