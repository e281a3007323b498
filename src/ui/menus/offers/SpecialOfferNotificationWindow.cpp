#include "ui/menus/offers/SpecialOfferNotificationWindow.h"

#include "core/session/Grid.h"
#include "data/catalogue/GameData.h"
#include "data/rules/Ownership.h"
#include "engine/base/Format.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "services/store/Store.h"
#include "ui/framework/navigation/UIUtility.h"
#include "ui/menus/shop/ShopWindow.h"

namespace UI::Notifications {

namespace {

const engine::LayoutClass<SpecialOfferNotificationWindow> specialOfferWindowClass{"SpecialOfferNotificationWindow"};

void ShowCard(engine::SceneObject& card, bool isShown, std::string text) {
    card.SetActive(isShown);
    card.GetInChildren<engine::Text>(/*includeInactive*/ true)->Set(std::move(text));
}

}  // namespace

SpecialOfferNotificationWindow* SpecialOfferNotificationWindow::TryShow(std::shared_ptr<Record> record) {
    if (!CheckOffer(*record)) return nullptr;
    return &OpenWith<SpecialOfferNotificationWindow>("SpecialOfferNotificationWindow", std::move(record));
}

bool SpecialOfferNotificationWindow::CheckOffer(const Record& record) {
    const ::Data::ProductInfo* product = Grid::Data().FindProduct(record.ProductId);
    if (!product) Grid::BugReporter->SendAutoReport(engine::Format("Special offer '{0}' not found", record.ProductId));
    return product && PlayerDataUtility::IsSpecialOfferProductActual(*Grid::PLC->PlayerData, *product);
}

void SpecialOfferNotificationWindow::OnSetData() {
    _product = Grid::Data().FindProduct(Data().ProductId);
    AutobugAssertation::IsNotNull(_product, "product != null");
    Store::UpdatePrices();
    _purchaseIndicator->SetActive(false);
    _iconImage->SetSprite(engine::UiSprite::Named("ui/products/" + _product->Id));
    _nameLabel->Set(_product->LocalizedName());
    _descriptionLabel->Set(_product->LocalizedDescription());
    _priceLabel->Set(_product->LocalizedPriceString());
    _discountMarker->SetActive(_product->Discount != 0);
    _discountText->Set(engine::Format("-{0}%", _product->Discount));
    ShowContent();
}

void SpecialOfferNotificationWindow::ShowContent() const {
    const Shop::OfferedEquipment items(*_product);
    _racketView->Object().SetActive(items.Racket != nullptr);
    _racketView->SetData(items.Racket);
    _clothesView->Object().SetActive(items.Clothes != nullptr);
    _clothesView->SetData(items.Clothes);
    ShowCard(*_goldCoinsCard, _product->GoldCoins >= 1, engine::Format("+{0}", _product->GoldCoins));
    ShowCard(*_premiumCoinsCard, _product->PremiumCoins >= 1, engine::Format("+{0}", _product->PremiumCoins));
    ShowCard(*_premiumStatusCard, _product->PremiumStatusDuration != 0,
             Shop::DurationText(_product->PremiumStatusDurationMs()));
    ShowCard(*_unlimitedGameplayCard, _product->UnlimitedGameplayDuration != 0,
             Shop::DurationText(_product->UnlimitedGameplayDurationMs()));
    _customMatchDurationCard->SetActive(_product->CustomMatchDuration);

    UIUtility::SetupHorizontalNavigation(
        SetupNavigationOptions::Loop,
        {_racketView->Object().Get<engine::Selectable>(), _clothesView->Object().Get<engine::Selectable>()});
}

void SpecialOfferNotificationWindow::Answer(Utilities::OfferAnswer answer) const {
    Utilities::AnalyticsHelper::SpecialOffer(Data().ProductId, answer);
    RemoveNotification();
}

void SpecialOfferNotificationWindow::OnLaterClicked() {
    Answer(Utilities::OfferAnswer::Skip);
    Close();
}

void SpecialOfferNotificationWindow::OnPurchaseClicked() {
    Answer(Utilities::OfferAnswer::Purchase);
    Store::Buy(*_product, _purchaseIndicator, [window = engine::Ref(this)] {
        if (window) window->Close();
    });
}

void SpecialOfferNotificationWindow::OnVisitShopClicked() {
    Answer(Utilities::OfferAnswer::VisitShop);
    Shop::ShopWindow::Show(_product);
}

void SpecialOfferNotificationWindow::OnRacketClicked() {
    Player::RacketDetailsWindow::Toggle(*_racketView->Data(), Player::DetailsWindowMode::FullScreen);
}

void SpecialOfferNotificationWindow::OnClothesClicked() {
    Player::ShoesDetailWindow::Toggle(*_clothesView->Data(), Player::DetailsWindowMode::FullScreen);
}

}  // namespace UI::Notifications
