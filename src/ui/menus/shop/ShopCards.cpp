#include "ui/menus/shop/ShopCards.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameData.h"
#include "data/profile/PlayerCurrency.h"
#include "data/rules/Discounts.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/AnalyticsHelper.h"
#include "services/store/Store.h"
#include "ui/framework/windows/UIManager.h"

namespace UI::Shop {
namespace {

const engine::LayoutClass<CoinsShipmentCard> coinsShipmentCardClass{"CoinsShipmentCard"};
const engine::LayoutClass<ShopCardListItem> shopCardListItemClass{"ShopCardListItem"};
const engine::LayoutClass<CustomMatchDurationListItem> customMatchDurationListItemClass{"CustomMatchDurationListItem"};
const engine::LayoutClass<SubscriptionListItem> subscriptionListItemClass{"SubscriptionListItem"};
const engine::LayoutClass<CoinsPileListItem> coinsPileListItemClass{"CoinsPileListItem"};
const engine::LayoutClass<PremiumMembershipListItem> premiumMembershipListItemClass{"PremiumMembershipListItem"};
const engine::LayoutClass<UnlimitedGameplayListItem> unlimitedGameplayListItemClass{"UnlimitedGameplayListItem"};
const engine::LayoutClass<SkillPointsListItem> skillPointsListItemClass{"SkillPointsListItem"};
const engine::LayoutClass<ProductsListView> productsListViewClass{"ProductsListView"};

/// Shows the amount. For 0 it hides the label, together with the coin beside it.
void ShowAmount(engine::Text& label, std::int32_t amount) {
    label.Object().Parent()->SetActive(amount > 0);
    label.Set(std::to_string(amount));
}

struct ShownCoins {
    explicit ShownCoins(const Data::ProductInfo& product) : Gold(product.GoldCoins), Premium(product.PremiumCoins) {
        const Data::IAPDiscountInfo* discount = PlayerDataUtility::GetDiscount(*Grid::PLC->PlayerData, product);
        if (!discount) return;

        if (discount->GoldCoins != 0) Old = std::exchange(Gold, discount->GoldCoins);
        if (discount->PremiumCoins != 0) Old = std::exchange(Premium, discount->PremiumCoins);
    }

    std::int32_t Gold, Premium, Old = 0;  // `Old` is the usual amount, if a deal has raised it
};

void ShowOldAmount(engine::Text& label, std::int32_t amount) {
    label.Object().SetActive(amount > 0);
    label.Set(std::to_string(amount));
}

}  // namespace

std::vector<ProductPtr> ProductsOf(Data::ProductCategory category) {
    std::vector<ProductPtr> products;
    for (const Data::ProductInfo& product : Grid::Data().Products) {
        if (product.Category == category) products.push_back(&product);
    }
    return products;
}

std::string DurationText(std::int64_t milliseconds) {
    return milliseconds == Data::Unlimited ? LocalizationManager::Text("shop.lobby.infinite")
                                           : LocalizationManager::TimeSpan(milliseconds);
}

template <class Item> void ProductCard<Item>::OnEnable() {
    Base::OnEnable();
    this->WhileEnabled += Store::StoreUpdated_E.Connect([this] {
        if (this->Datum()) OnSetData();
    });
    if (this->Datum()) OnSetData();
}

template <class Item> void ProductCard<Item>::OnSetData() {
    _face->Show(*this->Data());
    _face->SetChosen(this->IsSelected());
}

template <class Item> void ProductCard<Item>::OnSelected(bool isSelected) {
    Base::OnSelected(isSelected);
    _face->SetChosen(isSelected);
}

template <class Item> engine::Routine ProductCard<Item>::BeSeen() {
    co_await engine::NextFrame();
    if (this->IsSelected() && Grid::PLC->RemoveNewMarks(*this->Data())) _face->HideNewMarker();
}

void CoinsShipmentCard::OnSetData() {
    ProductCard::OnSetData();
    const ShownCoins coins(*Data());
    ShowAmount(*_coinsLabel, coins.Gold);
    ShowAmount(*_premiumCoinsLabel, coins.Premium);
    ShowAmount(*_energyLabel, Data()->Energy);
    ShowOldAmount(*_oldCoinsLabel, coins.Old);
}

void CoinsShipmentCard::OnSelected(bool isSelected) {
    ProductCard::OnSelected(isSelected);
    if (isSelected) Start(BeSeen());
}

void ShopCardListItem::OnSetData() {
    ProductCard::OnSetData();
    if (_titleBackText) _titleBackText->Set(Data()->LocalizedName());
    if (_descriptionLabel) _descriptionLabel->Set(Data()->LocalizedDescription());
}

void ShopCardListItem::OnSelected(bool isSelected) {
    ProductCard::OnSelected(isSelected);
    if (isSelected && UIManager::IsWindowOpened("ShopWindow")) Start(BeSeen());
}

void ShopCardListItem::OnFlipCard() {
    Utilities::AnalyticsHelper::ViewProductDetails(*Data());
}

void CoinsPileListItem::OnSetData() {
    ShopCardListItem::OnSetData();
    const ShownCoins coins(*Data());
    ShowAmount(*_goldCoinsLabel, coins.Gold);
    ShowAmount(*_premiumCoinsLabel, coins.Premium);
    ShowOldAmount(*_oldCoinsLabel, coins.Old);
}

void PremiumMembershipListItem::OnSetData() {
    ShopCardListItem::OnSetData();
    const ShownCoins coins(*Data());
    ShowAmount(*_premiumCoinsLabel, coins.Premium);
    ShowOldAmount(*_oldCoinsLabel, coins.Old);
    _durationLabel->Set(DurationText(Data()->PremiumStatusDurationMs()));
    _durationLabel->SetColor({Data()->GradientTop, Data()->GradientBottom});
}

void UnlimitedGameplayListItem::OnSetData() {
    ShopCardListItem::OnSetData();
    const std::int32_t days = Data()->UnlimitedGameplayDuration;
    _durationLabel->Set(days == ::Data::Unlimited ? LocalizationManager::Text("shop.lobby.infinite")
                                                  : LocalizationManager::Counted("datetime.day", days));
    _bonusFront->SetActive(Data()->CustomMatchDuration);
}

void SkillPointsListItem::OnSetData() {
    ShopCardListItem::OnSetData();
    _skillPointsText->Set(engine::Format("+{0}", Data()->SkillPoints));
}

const engine::Template& ProductsListView::SelectPrefab(const ListDatum& datum) const {
    const Data::ProductInfo& product = *datum.As<ProductPtr>();
    using enum ::Data::ProductCategory;
    if (product.Category == SpecialOffer) return _specialOfferPrefab;
    if (product.Category == CustomMatchDuration) return _customMatchDurationPrefab;
    if (product.PremiumStatusDuration != 0) return _premiumMembershipPreab;
    if (product.UnlimitedGameplayDuration != 0) return _unlimitedGameplayPrefab;
    return product.Category == SkillPoints ? _skillPointsPrefab : _itemTemplate;
}

}  // namespace UI::Shop
