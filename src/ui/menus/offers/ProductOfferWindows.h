#pragma once

#include "engine/ui/controls/Toggle.h"
#include "profile/notifications/OfferNotifications.h"
#include "services/analytics/AnalyticsHelper.h"
#include "ui/menus/notifications/NotificationWindow.h"
#include "ui/menus/shop/ShopCards.h"

// The notification windows that offer products of the store. The cards sell, as they do in the shop.
namespace UI::Notifications {

/// What they have in common. Every answer removes the record, and a purchase also closes the window.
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
    /// Where the analytics are told that a product was looked at; empty if they are not.
    virtual std::string_view Location() const { return ""; }
    /// When the offer may come again. `forGood` is the player's wish.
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
    bool _isInitializing = false;  // the window selects by itself, which the analytics do not hear of
};

/// Products with a deal or a special price from the server.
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
    /// A visit to the shop does not put it off.
    void PutOff(OfferAnswer answer, bool forGood) const override;
};

}  // namespace UI::Notifications
