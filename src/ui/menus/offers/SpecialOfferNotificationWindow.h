#pragma once

#include "profile/notifications/OfferNotifications.h"
#include "services/analytics/AnalyticsHelper.h"
#include "ui/framework/widgets/ItemViews.h"
#include "ui/framework/windows/DetailsWindow.h"
#include "ui/menus/notifications/NotificationWindow.h"
#include "ui/menus/shop/SpecialOfferListItem.h"

namespace UI::Notifications {

/// While details are open, a card that the gamepad reaches shows its own details.
class OfferedCard : public engine::Button {
    void OnSelect() override;
};

/// Offers one pack of the store, with a card for each thing in it that explains the thing.
class SpecialOfferNotificationWindow : public NotificationWindow<::Data::Notifications::SpecialOfferNotification> {
    using Record = ::Data::Notifications::SpecialOfferNotification;

public:
    /// Returns none, and opens nothing, for a pack that is unknown or of no use to the player.
    static SpecialOfferNotificationWindow* TryShow(std::shared_ptr<Record> record);

    void OnLaterClicked();
    void OnPurchaseClicked();
    void OnVisitShopClicked();

    template <class V> static void Fields(V& v) {
        NotificationWindow::Fields(v);
        v("_iconImage", &SpecialOfferNotificationWindow::_iconImage);
        v("_nameLabel", &SpecialOfferNotificationWindow::_nameLabel);
        v("_descriptionLabel", &SpecialOfferNotificationWindow::_descriptionLabel);
        v("_priceLabel", &SpecialOfferNotificationWindow::_priceLabel);
        v("_discountMarker", &SpecialOfferNotificationWindow::_discountMarker);
        v("_discountText", &SpecialOfferNotificationWindow::_discountText);
        v("_purchaseButton", &SpecialOfferNotificationWindow::_purchaseButton);
        v("_purchaseIndicator", &SpecialOfferNotificationWindow::_purchaseIndicator);
        v("_racketView", &SpecialOfferNotificationWindow::_racketView);
        v("_clothesView", &SpecialOfferNotificationWindow::_clothesView);
        v("_goldCoinsCard", &SpecialOfferNotificationWindow::_goldCoinsCard);
        v("_premiumCoinsCard", &SpecialOfferNotificationWindow::_premiumCoinsCard);
        v("_premiumStatusCard", &SpecialOfferNotificationWindow::_premiumStatusCard);
        v("_unlimitedGameplayCard", &SpecialOfferNotificationWindow::_unlimitedGameplayCard);
        v("_customMatchDurationCard", &SpecialOfferNotificationWindow::_customMatchDurationCard);
        v("OnLaterClicked", &SpecialOfferNotificationWindow::OnLaterClicked);
        v("OnPurchaseClicked", &SpecialOfferNotificationWindow::OnPurchaseClicked);
        v("OnVisitShopClicked", &SpecialOfferNotificationWindow::OnVisitShopClicked);
        v("OnRacketClicked", &SpecialOfferNotificationWindow::OnRacketClicked);
        v("OnClothesClicked", &SpecialOfferNotificationWindow::OnClothesClicked);
        v("OnPremiumMembershipClicked", &SpecialOfferNotificationWindow::OnPremiumMembershipClicked);
        v("OnUnlimitedGameplayClicked", &SpecialOfferNotificationWindow::OnUnlimitedGameplayClicked);
        v("OnCustomMatchDurationClicked", &SpecialOfferNotificationWindow::OnCustomMatchDurationClicked);
    }

private:
    static bool CheckOffer(const Record& record);
    void OnSetData() override;
    void ShowContent() const;
    void Answer(Utilities::OfferAnswer answer) const;
    void OnRacketClicked();
    void OnClothesClicked();
    void OnPremiumMembershipClicked();
    void OnUnlimitedGameplayClicked();
    void OnCustomMatchDurationClicked();

    engine::Ref<engine::Image> _iconImage;
    engine::Ref<engine::Text> _nameLabel, _descriptionLabel, _priceLabel, _discountText;
    engine::Ref<engine::SceneObject> _discountMarker, _purchaseIndicator;
    engine::Ref<engine::Button> _purchaseButton;
    engine::Ref<Controls::RacketView> _racketView;
    engine::Ref<Controls::ShoesView> _clothesView;
    /// Each of these has one label in it.
    engine::Ref<engine::SceneObject> _goldCoinsCard, _premiumCoinsCard, _premiumStatusCard, _unlimitedGameplayCard,
        _customMatchDurationCard;
    const ::Data::ProductInfo* _product = nullptr;
};

}  // namespace UI::Notifications
