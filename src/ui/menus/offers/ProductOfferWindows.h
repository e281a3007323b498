#pragma once

#include "engine/ui/controls/Toggle.h"
#include "profile/notifications/OfferNotifications.h"
#include "services/analytics/AnalyticsHelper.h"
#include "ui/menus/notifications/NotificationWindow.h"
#include "ui/menus/shop/ShopCards.h"

// The notification windows that offer products of the store. Their cards sell, as those in the shop do.
namespace UI::Notifications {

/// What these windows share. Every answer removes the notification. After a purchase the window stays open.
template <class Record> class ProductOfferWindow : public NotificationWindow<Record> {
public:
    void OnLaterClicked();
    void OnVisitShopClicked();

    template <class V> static void Fields(V& v) {
        NotificationWindow<Record>::Fields(v);
        v("_productsList", &ProductOfferWindow::_productsList);
        v("_purchaseIndicator", &ProductOfferWindow::_purchaseIndicator);
        v("_dontShowAgainToggle", &ProductOfferWindow::_dontShowAgainToggle, engine::MayBeAbsent);
        v("OnSelectionChanged", &ProductOfferWindow::OnSelectionChanged);
        v("OnItemActed", &ProductOfferWindow::OnItemActed);
        v("OnLaterClicked", &ProductOfferWindow::OnLaterClicked);
        v("OnVisitShopClicked", &ProductOfferWindow::OnVisitShopClicked);
    }

protected:
    using OfferAnswer = Utilities::OfferAnswer;

    void OnSetData() override;

    virtual std::vector<Shop::ProductPtr> Products() const = 0;
    virtual void Report(const ::Data::ProductInfo& product, OfferAnswer answer) const = 0;
    /// The place that the analytics name when the player looks at a product; empty if they are not told.
    virtual std::string_view Location() const { return ""; }
    /// Called when the player has answered without buying, to decide when the offer may come again. `forGood` is true
    /// if the player wants to see it no more.
    virtual void PutOff(OfferAnswer /*answer*/, bool /*forGood*/) const {}

private:
    const ::Data::ProductInfo* Selected() const;
    void Answer(OfferAnswer answer) const;
    void OnSelectionChanged();
    void OnItemActed(const ListItemEventArgs& card);
    bool IsUnwanted() const { return _dontShowAgainToggle && _dontShowAgainToggle->IsOn(); }

    engine::Ref<ListView> _productsList;
    engine::Ref<engine::SceneObject> _purchaseIndicator;
    engine::Ref<engine::Toggle> _dontShowAgainToggle;
    bool _isInitializing = false;  // the window selects by itself: the analytics are not told
};

/// Offers products with a deal or a special price from the server.
class IAPOfferWindow : public ProductOfferWindow<::Data::Notifications::IAPOfferNotification> {
public:
    static IAPOfferWindow& Show(std::shared_ptr<::Data::Notifications::IAPOfferNotification> record);

private:
    std::vector<Shop::ProductPtr> Products() const override;
    void Report(const ::Data::ProductInfo& product, OfferAnswer answer) const override;
};

class PremiumMembershipOfferWindow : public ProductOfferWindow<::Data::Notifications::PremiumMembershipOffer> {
public:
    static PremiumMembershipOfferWindow& Show(std::shared_ptr<::Data::Notifications::PremiumMembershipOffer> record);

private:
    std::vector<Shop::ProductPtr> Products() const override;
    void Report(const ::Data::ProductInfo& product, OfferAnswer answer) const override;
    std::string_view Location() const override { return "Offer.Premium"; }
    void PutOff(OfferAnswer answer, bool forGood) const override;
};

class UnlimitedGameplayOfferWindow : public ProductOfferWindow<::Data::Notifications::UnlimitedGameplayOffer> {
public:
    static UnlimitedGameplayOfferWindow& Show(std::shared_ptr<::Data::Notifications::UnlimitedGameplayOffer> record);

private:
    std::vector<Shop::ProductPtr> Products() const override;
    void Report(const ::Data::ProductInfo& product, OfferAnswer answer) const override;
    std::string_view Location() const override { return "Offer.Unlimited"; }
    void PutOff(OfferAnswer answer, bool forGood) const override;
};

class CustomMatchDurationOfferWindow : public ProductOfferWindow<::Data::Notifications::CustomMatchDurationOffer> {
public:
    static CustomMatchDurationOfferWindow& Show(
        std::shared_ptr<::Data::Notifications::CustomMatchDurationOffer> record);

private:
    std::vector<Shop::ProductPtr> Products() const override;
    void Report(const ::Data::ProductInfo& product, OfferAnswer answer) const override;
    /// Puts the offer off only if the player has said "later"; after a visit to the shop it may come again at once.
    void PutOff(OfferAnswer answer, bool forGood) const override;
};

}  // namespace UI::Notifications
