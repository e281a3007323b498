#pragma once

#include "ui/framework/lists/CardListItem.h"
#include "ui/framework/widgets/ItemViews.h"
#include "ui/framework/widgets/PriceView.h"
#include "ui/player/equipment/DiscountView.h"
#include "ui/player/equipment/GearDetails.h"

namespace UI::Player {

/// The card of a racket or a pair of shoes: price, discount, lock and new mark in front, the details on its back. Once
/// the card has been selected, its new marks are gone for good.
template <class Item, class View> class GearListItem : public CardListItem<const Item*> {
public:
    void OnSelected(bool isSelected) override;

    template <class V> static void Fields(V& v) {
        CardItem::Fields(v);
        v("_item", &GearListItem::_item);
        v("_title", &GearListItem::_title);
        v("_actualPrice", &GearListItem::_actualPrice);
        v("_oldPrice", &GearListItem::_oldPrice);
        v("_discountPanel", &GearListItem::_discountPanel);
        v("_infoButton", &GearListItem::_infoButton);
        v("_leagueRequirementPanel", &GearListItem::_leagueRequirementPanel);
        v("_leagueRequirementLabel", &GearListItem::_leagueRequirementLabel);
        v("_equippedHighlighting", &GearListItem::_equippedHighlighting);
        v("_ownedMark", &GearListItem::_ownedMark);
        v("_newMarker", &GearListItem::_newMarker);
        v("_details", &GearListItem::_details);
    }

protected:
    void OnSetData() override;

private:
    void OnFlipCard() override;

    engine::Ref<View> _item;
    engine::Ref<engine::Text> _title, _oldPrice, _leagueRequirementLabel;
    engine::Ref<PriceView> _actualPrice;
    engine::Ref<DiscountView> _discountPanel;
    engine::Ref<engine::SceneObject> _infoButton, _leagueRequirementPanel, _equippedHighlighting, _ownedMark,
        _newMarker;
    engine::Ref<GearDetailsView> _details;  // empty until the card is first turned over
};

// Each closes the pop-up with a racket's or the shoes' details when the card is hidden.

class RacketListItem : public GearListItem<Data::RacketInfo, Controls::RacketView> {
    void OnEnable() override;
    void OnDisable() override;
};

class ShoesListItem : public GearListItem<Data::EquipmentItemData, Controls::ShoesView> {
    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace UI::Player
