#pragma once

#include "ui/framework/lists/CardListItem.h"
#include "ui/framework/widgets/ItemViews.h"
#include "ui/framework/widgets/PriceView.h"
#include "ui/player/equipment/DiscountView.h"
#include "ui/player/equipment/GearDetails.h"

namespace UI::Player {

/// The card of a racket: price, discount, lock and new mark in front, the details on its back. Selecting it takes its
/// new marks away for good.
class RacketListItem : public CardListItem<const Data::RacketInfo*> {
public:
    void OnSelected(bool isSelected) override;

    template <class V> static void Fields(V& v) {
        ListItem::Fields(v);
        v("_racket", &RacketListItem::_racket);
        v("_title", &RacketListItem::_title);
        v("_actualPrice", &RacketListItem::_actualPrice);
        v("_oldPrice", &RacketListItem::_oldPrice);
        v("_discountPanel", &RacketListItem::_discountPanel);
        v("_infoButton", &RacketListItem::_infoButton);
        v("_leagueRequirementPanel", &RacketListItem::_leagueRequirementPanel);
        v("_leagueRequirementLabel", &RacketListItem::_leagueRequirementLabel);
        v("_equippedHighlighting", &RacketListItem::_equippedHighlighting);
        v("_ownedMark", &RacketListItem::_ownedMark);
        v("_newMarker", &RacketListItem::_newMarker);
        v("_details", &RacketListItem::_details);
    }

private:
    void OnEnable() override;
    void OnSetData() override;
    void OnFlipCard() override;

    engine::Ref<Controls::RacketView> _racket;
    engine::Ref<engine::Text> _title, _oldPrice, _leagueRequirementLabel;
    engine::Ref<PriceView> _actualPrice;
    engine::Ref<DiscountView> _discountPanel;
    engine::Ref<engine::SceneObject> _infoButton, _leagueRequirementPanel, _equippedHighlighting, _ownedMark,
        _newMarker;
    engine::Ref<GearDetailsView> _details;  // without rows until the card is first turned
};

}  // namespace UI::Player
