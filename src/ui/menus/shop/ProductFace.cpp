#include "ui/menus/shop/ProductFace.h"

#include "core/session/Grid.h"
#include "data/catalogue/ProductInfo.h"
#include "data/rules/Discounts.h"
#include "data/rules/NewMarks.h"
#include "engine/base/Format.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "services/store/Store.h"
#include "ui/framework/widgets/UISpriteManager.h"

namespace UI::Shop {

const engine::LayoutClass<ProductFace> productFaceClass{"ProductFace"};

void ProductFace::Show(const Data::ProductInfo& product) const {
    const PlayerData& profile = *Grid::PLC->PlayerData;
    const Data::IAPPriceInfo* price = PlayerDataUtility::GetProductPrice(profile, product);
    _background->SetColor(engine::StyleSheet::Colors(product.Background.empty() ? "daylight" : product.Background));
    _picture->SetSprite(UISpriteManager::GetProductPicture(product));
    if (_nameLabel) _nameLabel->Set(product.LocalizedName());
    _newMarker->SetActive(PlayerDataUtility::IsMarkedAsNew(profile, product));
    _discountView->Init(product, PlayerDataUtility::GetDiscount(profile, product));
    _iapPriceView->Init(price);

    // The advantage was computed for the usual price, so a special price hides it.
    _advantagePanel->SetActive(product.Advantage() >= 1 && !_iapPriceView->Object().IsActive());
    _advantageText->Set(engine::Format("+{0}%", product.Advantage()));
    ShowPrice(product);
}

void ProductFace::ShowPrice(const Data::ProductInfo& product) const {
    const std::optional<Data::Price> price = Store::PriceOf(product);
    _overridePriceView->Object().SetActive(price.has_value());
    _overridePriceView->SetPrice(price.value_or(Data::Price::Zero));
    ShowOldPrice(product.InGamePrice, _iapPriceView->Object().IsActive() ? price : std::nullopt);
    _priceLabel->Object().SetActive(!price);
    _priceLabel->Set(product.LocalizedPriceString());
    _purchaseButton->Object().SetActive(Store::IsInitialized());
    _purchaseButton->SetInteractable(Store::IsAvailable(product));
}

void ProductFace::ShowOldPrice(const Data::Price& usual, const std::optional<Data::Price>& special) const {
    _oldPriceLabel->Object().SetActive(special && *special != usual);
    if (!_oldPriceLabel->Object().IsActive()) return;

    const std::string_view coin = usual.Currency == Data::CurrencyType::PremiumCoins ? "premium-coin" : "coin";
    _oldPriceLabel->Set(usual.Currency == special->Currency
                            ? std::to_string(usual.Value)
                            : engine::Format("{0} <sprite name={1}>", usual.Value, coin));
}

void ProductFace::SetChosen(bool isChosen) const {
    const bool isReady = isChosen && Grid::PLC->CanPay(_overridePriceView->Price());
    _purchaseButton->Object().Get<engine::Panel>()->SetColor(engine::StyleSheet::Colors(isReady ? "go" : "plain"));
}

}  // namespace UI::Shop
