#pragma once

#include "ui/framework/tabs/TabToggle.h"
#include "ui/framework/windows/UIWindow.h"

namespace Data {
struct ProductInfo;
}

namespace UI::Shop {

class AdsTab;
class ProductsTabPage;

/// Sells coins and what the player can get only here, and tells where free coins are. Each opening lists what is on
/// sale now.
class ShopWindow : public UIWindow {
public:
    /// Opens on the page that sells this product, with its card selected; for none, on the packs of coins.
    static ShopWindow& Show(const Data::ProductInfo* selectedProduct = nullptr);
    /// Whether the product counts as one of the lobby, and not of the bank, which sells coins and points.
    static bool IsSoldInLobby(const Data::ProductInfo& product);

    ProductsTabPage& BankTab() const { return *_bankTab; }
    TabToggle& BankTabHeader() const { return *_bankTabHeader; }
    TabToggle& LobbyTabHeader() const { return *_lobbyTabHeader; }
    TabToggle& AdsTabHeader() const { return *_adsTabHeader; }

    bool ProcessInput() override { return CloseByGamepad(); }

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_bankTab", &ShopWindow::_bankTab);
        v("_lobbyTab", &ShopWindow::_lobbyTab);
        v("_adsTab", &ShopWindow::_adsTab);
        v("_subscriptionsTab", &ShopWindow::_subscriptionsTab);
        v("_bankTabHeader", &ShopWindow::_bankTabHeader);
        v("_lobbyTabHeader", &ShopWindow::_lobbyTabHeader);
        v("_adsTabHeader", &ShopWindow::_adsTabHeader);
        v("_subscriptionsTabHeader", &ShopWindow::_subscriptionsTabHeader);
    }

private:
    void Init(const Data::ProductInfo* selectedProduct);
    void OnOpened() override;

    engine::Ref<ProductsTabPage> _bankTab, _lobbyTab, _subscriptionsTab;
    engine::Ref<AdsTab> _adsTab;
    engine::Ref<TabToggle> _bankTabHeader, _lobbyTabHeader, _adsTabHeader, _subscriptionsTabHeader;
};

}  // namespace UI::Shop
