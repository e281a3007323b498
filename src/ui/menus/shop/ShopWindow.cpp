#include "ui/menus/shop/ShopWindow.h"

#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/Discounts.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "services/store/Store.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/shop/AdsTab.h"
#include "ui/menus/shop/ProductsTabPages.h"

namespace UI::Shop {

const engine::LayoutClass<ShopWindow> shopWindowClass{"ShopWindow"};

bool ShopWindow::IsSoldInLobby(const Data::ProductInfo& product) {
    return product.CustomMatchDuration || product.PremiumStatusDuration != 0 ||
           product.UnlimitedGameplayDuration != 0 || !product.Rackets.empty() || !product.Clothes.empty();
}

ShopWindow& ShopWindow::Show(const Data::ProductInfo* selectedProduct) {
    auto& window = UIManager::Open<ShopWindow>("ShopWindow", /*closeOthers*/ true);
    window.Init(selectedProduct);
    return window;
}

void ShopWindow::Init(const Data::ProductInfo* selectedProduct) {
    PlayerDataUtility::RemoveIrrelevantDiscounts(*Grid::PLC->PlayerData, PlayerController::ServerTime());
    Grid::PLC->SaveHintsData();
    Store::UpdatePrices();
    _bankTab->Initialize();
    _adsTab->Initialize();
    _lobbyTab->Initialize();
    _subscriptionsTab->Initialize();
    _subscriptionsTabHeader->Object().SetActive(!GameConfig::InAppSubscriptions().empty());

    // The lobby also lists the packs of skill points.
    const bool isInLobby = selectedProduct && (IsSoldInLobby(*selectedProduct) ||
                                               selectedProduct->Category == Data::ProductCategory::SkillPoints);
    TabToggle& header = isInLobby ? *_lobbyTabHeader : *_bankTabHeader;
    header.Set(true);
    (isInLobby ? _lobbyTab : _bankTab)->SelectProduct(selectedProduct);
    // Not at the cards: there the next Return would buy something.
    header.Select();
}

void ShopWindow::OnOpened() {
    UIManager::OpenInGameMainUI();
}

}  // namespace UI::Shop
