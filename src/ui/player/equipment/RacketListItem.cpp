#include "ui/player/equipment/RacketListItem.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/rules/Discounts.h"
#include "data/rules/NewMarks.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/AnalyticsHelper.h"
#include "ui/player/equipment/GearRules.h"

namespace UI::Player {

const engine::LayoutClass<RacketListItem> racketListItemClass{"RacketListItem"};

void RacketListItem::OnEnable() {
    ListItem::OnEnable();
    WhileEnabled += PlayerController::RacketPurchased.Connect(this, &RacketListItem::OnSetData);
    WhileEnabled += PlayerController::RacketEquipped.Connect(this, &RacketListItem::OnSetData);
}

void RacketListItem::OnSetData() {
    if (!Datum()) return;

    const ::Data::RacketInfo& racket = *Data();
    const PlayerData& profile = *Grid::PLC->PlayerData;
    _racket->SetData(&racket);
    _title->Set(racket.LocalizedName());
    _equippedHighlighting->SetActive(IsEquipped(racket));
    _ownedMark->SetActive(IsOwned(racket) && !IsEquipped(racket));
    _newMarker->SetActive(PlayerDataUtility::IsMarkedAsNew(profile, racket));

    const bool isLocked = IsLocked(racket);
    _leagueRequirementPanel->SetActive(isLocked);
    _leagueRequirementLabel->Object().SetActive(isLocked);
    _leagueRequirementLabel->Set(
        LocalizationManager::Format("player.equipment.fromlevel", racket.UnlockRequirements.PlayerLevel));

    const bool isForSale = !isLocked && !IsOwned(racket);
    _actualPrice->Object().SetActive(isForSale);
    _actualPrice->SetPrice(PlayerDataUtility::GetActualPrice(profile, racket));

    const ::Data::DiscountInfo* discount = isForSale ? PlayerDataUtility::GetDiscount(profile, racket) : nullptr;
    _discountPanel->Object().SetActive(discount != nullptr);
    _oldPrice->Object().SetActive(discount != nullptr);
    _oldPrice->Set(std::to_string(racket.Price.Value));
    if (discount) _discountPanel->Init(*discount, racket.Price);
}

void RacketListItem::OnSelected(bool isSelected) {
    ListItem::OnSelected(isSelected);
    _infoButton->SetActive(isSelected);
    if (!isSelected) return;

    const PlayerData& profile = *Grid::PLC->PlayerData;
    _newMarker->SetActive(false);
    if (PlayerDataUtility::IsMarkedAsNew(profile, *Data())) Grid::PLC->RemoveNewMark(*Data());

    const ::Data::DiscountInfo* discount = PlayerDataUtility::GetDiscount(profile, *Data());
    if (discount && PlayerDataUtility::IsMarkedAsNew(profile, *discount)) Grid::PLC->RemoveNewMark(*discount);
}

void RacketListItem::OnFlipCard() {
    _details->SetData(*Data());
    Utilities::AnalyticsHelper::ViewItemDetails(*Data());
}

}  // namespace UI::Player
