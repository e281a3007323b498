#include "ui/player/equipment/GearListItem.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/rules/Discounts.h"
#include "data/rules/NewMarks.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/AnalyticsHelper.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/player/equipment/GearRules.h"

namespace UI::Player {

const engine::LayoutClass<RacketListItem> racketListItemClass{"RacketListItem"};
const engine::LayoutClass<ShoesListItem> shoesListItemClass{"ShoesListItem"};

void RacketListItem::OnEnable() {
    GearListItem::OnEnable();
    WhileEnabled += PlayerController::RacketPurchased.Connect(this, &RacketListItem::OnSetData);
    WhileEnabled += PlayerController::RacketEquipped.Connect(this, &RacketListItem::OnSetData);
    WhileEnabled += PlayerController::NewMarkRemoved.Connect(this, &RacketListItem::OnSetData);  // also of offers
}

void RacketListItem::OnDisable() {
    if (UIManager::IsInitialized()) UIManager::CloseWindow("RacketDetailsWindow");
    GearListItem::OnDisable();
}

void ShoesListItem::OnDisable() {
    if (UIManager::IsInitialized()) UIManager::CloseWindow("ShoesDetailsWindow");
    GearListItem::OnDisable();
}

void ShoesListItem::OnEnable() {
    GearListItem::OnEnable();
    WhileEnabled += PlayerController::ClothesPurchased.Connect(this, &ShoesListItem::OnSetData);
    WhileEnabled += PlayerController::ClothesChanged.Connect(this, &ShoesListItem::OnSetData);
    WhileEnabled += PlayerController::NewMarkRemoved.Connect(this, &ShoesListItem::OnSetData);
}

template <class Item, class View> void GearListItem<Item, View>::OnSetData() {
    if (!this->Datum()) return;

    const Item& item = *this->Data();
    const PlayerData& profile = *Grid::PLC->PlayerData;
    _item->SetData(&item);
    _title->Set(item.LocalizedName());
    _equippedHighlighting->SetActive(IsEquipped(item));
    _ownedMark->SetActive(IsOwned(item) && !IsEquipped(item));
    _newMarker->SetActive(PlayerDataUtility::IsMarkedAsNew(profile, item));

    const bool isLocked = IsLocked(item);
    _leagueRequirementPanel->SetActive(isLocked);
    _leagueRequirementLabel->Object().SetActive(isLocked);
    _leagueRequirementLabel->Set(
        LocalizationManager::Format("player.equipment.fromlevel", item.UnlockRequirements.PlayerLevel));

    const bool isForSale = !isLocked && !IsOwned(item);
    _actualPrice->Object().SetActive(isForSale);
    _actualPrice->SetPrice(PlayerDataUtility::GetActualPrice(profile, item));

    const ::Data::DiscountInfo* discount = isForSale ? PlayerDataUtility::GetDiscount(profile, item) : nullptr;
    _discountPanel->Object().SetActive(discount != nullptr);
    _oldPrice->Object().SetActive(discount != nullptr);
    _oldPrice->Set(std::to_string(item.Price.Value));
    if (discount) _discountPanel->Init(*discount, item.Price);
}

template <class Item, class View> void GearListItem<Item, View>::OnSelected(bool isSelected) {
    CardItem::OnSelected(isSelected);
    _infoButton->SetActive(isSelected);
    if (!isSelected) return;

    const Item& item = *this->Data();
    const PlayerData& profile = *Grid::PLC->PlayerData;
    _newMarker->SetActive(false);
    if (PlayerDataUtility::IsMarkedAsNew(profile, item)) Grid::PLC->RemoveNewMark(item);

    const ::Data::DiscountInfo* discount = PlayerDataUtility::GetDiscount(profile, item);
    if (discount && PlayerDataUtility::IsMarkedAsNew(profile, *discount)) Grid::PLC->RemoveNewMark(*discount);
}

template <class Item, class View> void GearListItem<Item, View>::OnFlipCard() {
    _details->SetData(*this->Data());
    Utilities::AnalyticsHelper::ViewItemDetails(*this->Data());
}

}  // namespace UI::Player
