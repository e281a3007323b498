#include "ui/menus/offers/ProductOfferWindows.h"

#include "core/session/Grid.h"
#include "data/catalogue/GameData.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "services/store/Store.h"
#include "ui/framework/lists/ListSelection.h"
#include "ui/menus/shop/ShopWindow.h"

namespace UI::Notifications {

namespace {

using Utilities::AnalyticsHelper;

const engine::LayoutClass<IAPOfferWindow> iapOfferWindowClass{"IAPOfferWindow"};
const engine::LayoutClass<PremiumMembershipOfferWindow> premiumOfferWindowClass{"PremiumMembershipOfferWindow"};
const engine::LayoutClass<UnlimitedGameplayOfferWindow> unlimitedOfferWindowClass{"UnlimitedGameplayOfferWindow"};
const engine::LayoutClass<CustomMatchDurationOfferWindow> durationOfferWindowClass{"CustomMatchDurationOfferWindow"};

}  // namespace

template <class Record> void ProductOfferWindow<Record>::OnSetData() {
    _isInitializing = true;
    Store::UpdatePrices();
    Store::Initialize();
    _purchaseIndicator->SetActive(false);
    _productsList->SetData(Products());
    _productsList->SetSelectedIndex(_productsList->Data().Count() > 0 ? 0 : -1);
    _productsList->ScrollToSelection(/*immediate*/ true);
    if (_dontShowAgainToggle) _dontShowAgainToggle->Set(false);
    _isInitializing = false;
}

template <class Record> const ::Data::ProductInfo* ProductOfferWindow<Record>::Selected() const {
    return SelectedIn<Shop::ProductPtr>(*_productsList);
}

template <class Record> void ProductOfferWindow<Record>::Answer(OfferAnswer answer) const {
    if (const ::Data::ProductInfo* product = Selected()) Report(*product, answer);
    this->RemoveNotification();
}

template <class Record> void ProductOfferWindow<Record>::OnLaterClicked() {
    Answer(OfferAnswer::Skip);
    this->Close();
    PutOff(OfferAnswer::Skip, IsUnwanted());
}

template <class Record> void ProductOfferWindow<Record>::OnVisitShopClicked() {
    Answer(OfferAnswer::VisitShop);
    Shop::ShopWindow::Show(Selected());
    PutOff(OfferAnswer::VisitShop, IsUnwanted());
}

template <class Record> void ProductOfferWindow<Record>::OnSelectionChanged() {
    const ::Data::ProductInfo* product = Selected();
    if (product && !_isInitializing && !Location().empty()) AnalyticsHelper::ViewProduct(*product, Location());
}

template <class Record> void ProductOfferWindow<Record>::OnItemActed(const ListItemEventArgs& card) {
    _productsList->SetSelectedItem(card.Item);
    Answer(OfferAnswer::Purchase);
    Store::Buy(*Selected(), _purchaseIndicator);
}

IAPOfferWindow& IAPOfferWindow::Show(std::shared_ptr<::Data::Notifications::IAPOfferNotification> record) {
    return OpenWith<IAPOfferWindow>("IAPOfferWindow", std::move(record), "iapOfferWindow != null");
}

std::vector<Shop::ProductPtr> IAPOfferWindow::Products() const {
    return {Data().Products.begin(), Data().Products.end()};
}

void IAPOfferWindow::Report(const ::Data::ProductInfo& product, OfferAnswer answer) const {
    AnalyticsHelper::IAPDiscount(product, answer);
}

PremiumMembershipOfferWindow& PremiumMembershipOfferWindow::Show(
    std::shared_ptr<::Data::Notifications::PremiumMembershipOffer> record) {
    return OpenWith<PremiumMembershipOfferWindow>("PremiumMembershipOfferWindow", std::move(record), "windew != null");
}

std::vector<Shop::ProductPtr> PremiumMembershipOfferWindow::Products() const {
    return Shop::ProductsOf(::Data::ProductCategory::PremiumStatus);
}

void PremiumMembershipOfferWindow::Report(const ::Data::ProductInfo&, OfferAnswer answer) const {
    AnalyticsHelper::SpecialOffer("PremiumMembership", answer);
}

void PremiumMembershipOfferWindow::PutOff(OfferAnswer, bool forGood) const {
    Grid::PLC->SkipPremiumMembershipOffer(forGood);
}

UnlimitedGameplayOfferWindow& UnlimitedGameplayOfferWindow::Show(
    std::shared_ptr<::Data::Notifications::UnlimitedGameplayOffer> record) {
    return OpenWith<UnlimitedGameplayOfferWindow>("UnlimitedGameplayOfferWindow", std::move(record));
}

std::vector<Shop::ProductPtr> UnlimitedGameplayOfferWindow::Products() const {
    return Shop::ProductsOf(::Data::ProductCategory::UnlimitedGameplay);
}

void UnlimitedGameplayOfferWindow::Report(const ::Data::ProductInfo&, OfferAnswer answer) const {
    AnalyticsHelper::SpecialOffer("UnlimitedGameplay", answer);
}

void UnlimitedGameplayOfferWindow::PutOff(OfferAnswer, bool forGood) const {
    Grid::PLC->SkipUnlimitedGameplayOffer(forGood);
}

CustomMatchDurationOfferWindow& CustomMatchDurationOfferWindow::Show(
    std::shared_ptr<::Data::Notifications::CustomMatchDurationOffer> record) {
    return OpenWith<CustomMatchDurationOfferWindow>("CustomMatchDurationOfferWindow", std::move(record));
}

std::vector<Shop::ProductPtr> CustomMatchDurationOfferWindow::Products() const {
    return Shop::ProductsOf(::Data::ProductCategory::CustomMatchDuration);
}

void CustomMatchDurationOfferWindow::Report(const ::Data::ProductInfo&, OfferAnswer answer) const {
    AnalyticsHelper::SpecialOffer("CustomMatchDuration", answer);
}

void CustomMatchDurationOfferWindow::PutOff(OfferAnswer answer, bool forGood) const {
    if (answer == OfferAnswer::Skip) Grid::PLC->SkipCustomMatchDurationOffer(forGood);
}

}  // namespace UI::Notifications
