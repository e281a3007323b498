#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "profile/offers/PurchaseTip.h"
#include "ui/framework/widgets/PriceView.h"

namespace UI::Player {

/// Names something worth buying beside the result of a match: see Hints::PurchaseTip. The player's window then opens at
/// that racket or those shoes.
class PurchaseTipView : public engine::Component {
public:
    /// After a rated match, if there is anything to say.
    void OfferAfterMatch() const;
    void Show(const Hints::PurchaseTip::Thing& thing) const;

    template <class V> static void Fields(V& v) {
        v("_body", &PurchaseTipView::_body);
        v("_itemImage", &PurchaseTipView::_itemImage);
        v("_courtImage", &PurchaseTipView::_courtImage);
        v("_titleLabel", &PurchaseTipView::_titleLabel);
        v("_nameLabel", &PurchaseTipView::_nameLabel);
        v("_gainLabel", &PurchaseTipView::_gainLabel);
        v("_price", &PurchaseTipView::_price);
        v("_placeLabel", &PurchaseTipView::_placeLabel);
    }

private:
    void OnEnable() override { _body->SetActive(false); }

    void Fill(const Data::RacketInfo* racket) const;
    void Fill(const Data::EquipmentItemData* shoes) const;
    void Fill(const Data::LocationInfo* court) const;
    void FillGear(const Data::Equipment& item, engine::UiSprite picture, std::string gain) const;
    void SetPlace(std::string_view menuKey, std::string_view tabKey) const;

    engine::Ref<engine::SceneObject> _body;
    engine::Ref<engine::Image> _itemImage, _courtImage;
    engine::Ref<engine::Text> _titleLabel, _nameLabel, _gainLabel, _placeLabel;
    engine::Ref<PriceView> _price;
};

}  // namespace UI::Player
