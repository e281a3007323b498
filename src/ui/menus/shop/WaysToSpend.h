#pragma once

#include "engine/ui/graphics/Image.h"
#include "ui/framework/widgets/PriceView.h"
#include "ui/player/equipment/GearDetails.h"

namespace Data {
struct EquipmentItemData;
struct LocationInfo;
struct RacketInfo;
}  // namespace Data

namespace UI::Shop {

/// A picture of something to own, with its price if it can be bought now.
class ThingToOwn : public engine::Component {
public:
    void Show(engine::UiSprite picture, std::string name, std::optional<Data::Price> price) const;

    template <class V> static void Fields(V& v) {
        v("_picture", &ThingToOwn::_picture);
        v("_nameLabel", &ThingToOwn::_nameLabel);
        v("_price", &ThingToOwn::_price);
    }

private:
    engine::Ref<engine::Image> _picture;
    engine::Ref<engine::Text> _nameLabel;
    engine::Ref<PriceView> _price;
};

/// What coins are for: a racket and shoes that would help the player, or else the next ones to come, and a home court.
/// Each leads to the window that sells it.
class WaysToSpend : public engine::Component {
public:
    void OnRacketsClicked() const;
    void OnShoesClicked() const;
    void OnCourtsClicked() const;

    template <class V> static void Fields(V& v) {
        v("_racket", &WaysToSpend::_racket);
        v("_shoes", &WaysToSpend::_shoes);
        v("_court", &WaysToSpend::_court);
        v("_racketGain", &WaysToSpend::_racketGain);
        v("_shoesGain", &WaysToSpend::_shoesGain);
        v("OnRacketsClicked", &WaysToSpend::OnRacketsClicked);
        v("OnShoesClicked", &WaysToSpend::OnShoesClicked);
        v("OnCourtsClicked", &WaysToSpend::OnCourtsClicked);
    }

private:
    void OnEnable() override;

    engine::Ref<ThingToOwn> _racket, _shoes, _court;
    engine::Ref<Player::GainInWords> _racketGain, _shoesGain;
};

}  // namespace UI::Shop
