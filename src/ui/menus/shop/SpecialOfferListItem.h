/*
 * Declares the shop card for a special offer and a small struct that works out which racket and
 * clothes of a product to put on it. The base class drives the card through the OnSetData and
 * OnFrame overrides, while Fields ties widgets and click handlers to their names in the layout.
 * Racket and clothes have an animator each, so turning one over leaves the other as it is.
 */
#pragma once

#include "engine/ui/animation/UiAnimator.h"
#include "ui/framework/widgets/ItemViews.h"
#include "ui/menus/shop/ShopCards.h"
#include "ui/player/equipment/GearDetails.h"

namespace UI::Shop {

/// The equipment of a special offer that fits this player.
struct OfferedEquipment {
    // Explicit, so that a ProductInfo is not silently converted where an OfferedEquipment is
    // expected.
    explicit OfferedEquipment(const Data::ProductInfo& product);

    // A plain pointer that the struct does not free. Test it for null before use, since an offer
    // may come without a racket.
    const Data::RacketInfo* Racket;          // the first racket of the offer, or none
    const Data::EquipmentItemData* Clothes;  // the first item for the player's gender, or else the first of all
};

/// The card of a special offer, with its racket and shoes on the back. Racket and shoes can each be turned over to show
/// details.
class SpecialOfferListItem : public ShopCardListItem {
public:
    void OnRacketClicked();
    void OnClothesClicked();
    // Turns only the racket's half. The trigger text has to match the one in the animator's own
    // data; the compiler cannot check it.
    void OnCloseRacketClicked() { _racketAnimator->SetTrigger("FlipFace"); }
    void OnCloseClothesClicked() { _shoesAnimator->SetTrigger("FlipFace"); }

    // The visitor gets each name with its member pointer. The base class goes first so that the
    // inherited fields are bound as well. A member that is renamed here must keep its string, or
    // the layout has to change with it.
    template <class V> static void Fields(V& v) {
        ShopCardListItem::Fields(v);
        v("_expirationPanel", &SpecialOfferListItem::_expirationPanel);
        v("_expirationLabel", &SpecialOfferListItem::_expirationLabel);
        v("_lastChancePanel", &SpecialOfferListItem::_lastChancePanel);
        v("_priceBackLabel", &SpecialOfferListItem::_priceBackLabel);
        v("_offDiscountPanel", &SpecialOfferListItem::_offDiscountPanel);
        v("_offDiscountLabel", &SpecialOfferListItem::_offDiscountLabel);
        v("_goldCoinsLabel", &SpecialOfferListItem::_goldCoinsLabel);
        v("_premiumCoinsLabel", &SpecialOfferListItem::_premiumCoinsLabel);
        v("_premiumStatusPanel", &SpecialOfferListItem::_premiumStatusPanel);
        v("_premiumStatusText", &SpecialOfferListItem::_premiumStatusText);
        v("_premiumStatusDurationText", &SpecialOfferListItem::_premiumStatusDurationText);
        v("_unlimitedGameplayPanel", &SpecialOfferListItem::_unlimitedGameplayPanel);
        v("_unlimitedGameplayDurationText", &SpecialOfferListItem::_unlimitedGameplayDurationText);
        v("_customMatchDurationPanel", &SpecialOfferListItem::_customMatchDurationPanel);
        v("_racketView", &SpecialOfferListItem::_racketView);
        v("_clothesView", &SpecialOfferListItem::_clothesView);
        // The clothes half goes by two names: _clothesView belongs with _shoesAnimator and
        // _shoesDetails, and OnCloseClothesClicked turns the shoes animator.
        v("_racketAnimator", &SpecialOfferListItem::_racketAnimator);
        v("_shoesAnimator", &SpecialOfferListItem::_shoesAnimator);
        v("_racketDetails", &SpecialOfferListItem::_racketDetails);
        v("_shoesDetails", &SpecialOfferListItem::_shoesDetails);
        v("OnRacketClicked", &SpecialOfferListItem::OnRacketClicked);
        v("OnClothesClicked", &SpecialOfferListItem::OnClothesClicked);
        v("OnCloseRacketClicked", &SpecialOfferListItem::OnCloseRacketClicked);
        v("OnCloseClothesClicked", &SpecialOfferListItem::OnCloseClothesClicked);
    }

private:
    // Private here, yet still reached from the base class through virtual dispatch.
    void OnSetData() override;
    void OnFrame() override;
    void ShowEquipment() const;

    engine::Ref<engine::SceneObject> _expirationPanel, _lastChancePanel, _offDiscountPanel, _premiumStatusPanel,
        _unlimitedGameplayPanel, _customMatchDurationPanel;
    engine::Ref<engine::Text> _priceBackLabel, _expirationLabel, _offDiscountLabel, _goldCoinsLabel, _premiumCoinsLabel,
        _premiumStatusText, _premiumStatusDurationText, _unlimitedGameplayDurationText;
    engine::Ref<Controls::RacketView> _racketView;
    engine::Ref<Controls::ShoesView> _clothesView;
    engine::Ref<engine::UiAnimator> _racketAnimator, _shoesAnimator;
    engine::Ref<Player::GearDetailsView> _racketDetails, _shoesDetails;
};

}  // namespace UI::Shop
