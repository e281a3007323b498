#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Panel.h"
#include "engine/ui/graphics/Text.h"
#include "ui/framework/widgets/PriceView.h"
#include "ui/menus/shop/DealViews.h"

namespace UI::Shop {

/// What the cards of all products show: picture, price, and the player's deals on the product; most also have its name.
class ProductFace : public engine::Component {
public:
    void Show(const Data::ProductInfo& product) const;
    void SetName(std::string name) const { _nameLabel->Set(std::move(name)); }
    /// Highlights the price of the selected card, if the player can pay it.
    void SetChosen(bool isChosen) const;
    void HideNewMarker() const { _newMarker->SetActive(false); }

    template <class V> static void Fields(V& v) {
        v("_background", &ProductFace::_background);
        v("_picture", &ProductFace::_picture);
        v("_nameLabel", &ProductFace::_nameLabel, engine::MayBeAbsent);
        v("_newMarker", &ProductFace::_newMarker);
        v("_advantagePanel", &ProductFace::_advantagePanel);
        v("_advantageText", &ProductFace::_advantageText);
        v("_discountView", &ProductFace::_discountView);
        v("_iapPriceView", &ProductFace::_iapPriceView);
        v("_purchaseButton", &ProductFace::_purchaseButton);
        v("_overridePriceView", &ProductFace::_overridePriceView);
        v("_oldPriceLabel", &ProductFace::_oldPriceLabel);
        v("_priceLabel", &ProductFace::_priceLabel);
    }

private:
    void ShowPrice(const Data::ProductInfo& product) const;
    void ShowOldPrice(const Data::Price& usual, const std::optional<Data::Price>& special) const;

    engine::Ref<engine::Image> _background, _picture;
    engine::Ref<engine::Text> _nameLabel, _advantageText;
    engine::Ref<engine::SceneObject> _newMarker, _advantagePanel;
    engine::Ref<IAPDiscountView> _discountView;
    engine::Ref<IAPPriceView> _iapPriceView;
    engine::Ref<engine::Button> _purchaseButton;
    engine::Ref<PriceView> _overridePriceView;  // the price in coins
    engine::Ref<engine::Text> _oldPriceLabel;   // the usual price, beside a special one
    engine::Ref<engine::Text> _priceLabel;      // the price in money
};

}  // namespace UI::Shop
