#include "ui/menus/offers/DiscountNotificationWindow.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/rules/Discounts.h"
#include "data/rules/Ownership.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/graphics/Panel.h"
#include "profile/controller/PlayerController.h"
#include "profile/controller/ProductDelivery.h"
#include "services/analytics/AnalyticsHelper.h"
#include "ui/framework/blocking/GuardedAction.h"
#include "ui/menus/dialogs/NotEnoughCoinsWindow.h"
#include "ui/player/window/PlayerWindow.h"

namespace UI::Notifications {

namespace {

using Utilities::AnalyticsHelper;
using Utilities::OfferAnswer;

const engine::LayoutClass<DiscountListItem> discountListItemClass{"DiscountListItem"};
const engine::LayoutClass<DiscountNotificationWindow> discountNotificationWindowClass{"DiscountNotificationWindow"};

}  // namespace

void DiscountListItem::OnSetData() {
    const ::Data::RacketInfo* racket = Data().GetRacket();
    const ::Data::EquipmentItemData* shoes = racket ? nullptr : Data().GetClothes();
    _racket->Object().SetActive(racket != nullptr);
    _racket->SetData(racket);
    _shoes->Object().SetActive(shoes != nullptr);
    _shoes->SetData(shoes);
    _actualPrice->SetPrice(Data().NewPrice());

    const ::Data::Equipment* item = racket ? static_cast<const ::Data::Equipment*>(racket) : shoes;
    if (!item) return;
    _nameLabel->Set(item->LocalizedName());
    _oldPrice->SetPrice(item->Price);
    _discountView->Init(Data(), item->Price);
}

void DiscountListItem::OnSelected(bool isSelected) {
    SellingCard::OnSelected(isSelected);
    _actualPrice->Object().Get<engine::Panel>()->SetColor(engine::StyleSheet::Colors(isSelected ? "go" : "plain"));
}

void DiscountListItem::OnFlipCard() {
    if (const ::Data::RacketInfo* racket = _racket->Data()) {
        AnalyticsHelper::ViewItemDetails(*racket);
        _details->SetData(*racket);
    } else if (const ::Data::EquipmentItemData* shoes = _shoes->Data()) {
        AnalyticsHelper::ViewItemDetails(*shoes);
        _details->SetData(*shoes);
    }
}

DiscountNotificationWindow& DiscountNotificationWindow::Show(
    std::shared_ptr<::Data::Notifications::DiscountsNotification> record) {
    return OpenWith<DiscountNotificationWindow>("DiscountNotificationWindow", std::move(record));
}

void DiscountNotificationWindow::OnSetData() {
    _indicatorPanel->SetActive(false);
    _discountsList->SetData(Data().Discounts);
    _discountsList->SetSelectedIndex(0);
    _discountsList->ScrollToSelection(/*immediate*/ true);
    _messageText->Set(Data().WinsCount < 1
                          ? LocalizationManager::Text("specialoffer.message.available")
                          : LocalizationManager::Format("specialoffer.congratulations.format", Data().WinsCount));
}

const ::Data::DiscountInfo* DiscountNotificationWindow::SelectedDiscount() const {
    return _discountsList->SelectedValue<::Data::DiscountInfo>();
}

void DiscountNotificationWindow::OnSelectionChanged() {
    const ::Data::DiscountInfo* discount = SelectedDiscount();
    _browseRacketsButton->SetActive(discount && discount->RacketId);
    _browseShoesButton->SetActive(discount && discount->ClothesId);
}

void DiscountNotificationWindow::OnLaterClicked() {
    if (const ::Data::DiscountInfo* discount = SelectedDiscount())
        AnalyticsHelper::DiscountOffer(*discount, OfferAnswer::Skip);
    RemoveNotification();
    Close();
}

void DiscountNotificationWindow::OnBrowseRacketsClicked() {
    RemoveNotification();
    const ::Data::DiscountInfo* discount = SelectedDiscount();
    const ::Data::RacketInfo* racket = discount ? discount->GetRacket() : nullptr;
    if (!racket) return;

    AnalyticsHelper::DiscountOffer(*discount, OfferAnswer::VisitShop);
    Player::PlayerWindow::Show(*racket);
}

void DiscountNotificationWindow::OnBrowseShoesClicked() {
    RemoveNotification();
    const ::Data::DiscountInfo* discount = SelectedDiscount();
    const ::Data::EquipmentItemData* shoes = discount ? discount->GetClothes() : nullptr;
    if (!shoes) return;

    AnalyticsHelper::DiscountOffer(*discount, OfferAnswer::VisitShop);
    Player::PlayerWindow::Show(*shoes);
}

void DiscountNotificationWindow::OnItemActed(const ListItemEventArgs& card) {
    _discountsList->SetSelectedItem(card.Item);
    OnPurchaseClicked();
}

engine::Routine DiscountNotificationWindow::Purchase() {
    if (!SelectedDiscount()) co_return;

    GuardedAction guard("Purchase item", _indicatorPanel);
    const ::Data::DiscountInfo discount = *SelectedDiscount();
    const ::Data::RacketInfo* racket = discount.GetRacket();
    const ::Data::EquipmentItemData* shoes = discount.GetClothes();
    AnalyticsHelper::DiscountOffer(discount, OfferAnswer::Purchase);
    if (!racket && !shoes) {
        OnOkClicked();
        co_return;
    }

    const PlayerData& profile = *Grid::PLC->PlayerData;
    const ::Data::Price price = racket ? PlayerDataUtility::GetActualPrice(profile, *racket)
                                       : PlayerDataUtility::GetActualPrice(profile, *shoes);
    if (price != discount.NewPrice()) {  // the offer has ended while this window was open
        RemoveEntry(discount);
        GuardedAction::ShowError(Networking::ErrorCode::UnknownDiscount, "");
        co_return;
    }
    if (!Grid::PLC->CanPay(price)) {
        NotEnoughCoinsWindow::Show(price);
        co_return;
    }

    const auto purchase = racket ? Grid::PLC->PurchaseRacket(*racket) : Grid::PLC->PurchaseClothes(*shoes);
    co_await guard.Await(purchase);
    if (purchase->ErrorCode() == Networking::ErrorCode::UnknownDiscount) RemoveEntry(discount);
    if (!purchase->HasSucceeded()) co_return;

    if (!racket) co_await PutOn(shoes);
    RemoveEntry(discount);
}

/// Shows no error when this fails: the shoes have been bought, and can be put on in the player's window.
engine::Routine DiscountNotificationWindow::PutOn(const ::Data::EquipmentItemData* shoes) {
    const auto dressing = Grid::PLC->SetClothesAsync(
        *Grid::PLC->CharacterTopClothes(), PlayerDataUtility::GetEquippedBottomClothes(*Grid::PLC->PlayerData), shoes);
    co_await dressing;
    if (dressing->HasSucceeded()) ProductDelivery::ShowOnCharacter(*shoes);
}

void DiscountNotificationWindow::RemoveEntry(const ::Data::DiscountInfo& removed) {
    std::erase_if(Data().Discounts, [&](const ::Data::DiscountInfo& discount) {
        return discount.RacketId == removed.RacketId && discount.ClothesId == removed.ClothesId;
    });
    if (Data().Discounts.empty()) {
        OnOkClicked();
    } else {
        // Selects nothing, because a second press would buy something that the player has not picked.
        _discountsList->SetData(Data().Discounts);
        OnSelectionChanged();
    }
}

}  // namespace UI::Notifications
