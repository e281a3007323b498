#pragma once

#include "data/profile/IndexedSet.h"
#include "profile/notifications/Notification.h"

namespace Data {
struct ProductInfo;
}

namespace Data::Notifications {

/// A lower price for a racket or clothes. It is shown as a part of a DiscountsNotification.
class DiscountNotification : public Notification, public Networking::Messages::DiscountMessage {
public:
    DiscountNotification() : Notification(NotificationType::Discount) {}

    bool CheckEquality(const Notification& other) const override;
};

/// All discounts that have come while other things were shown.
class DiscountsNotification : public Notification, public ICompositeNotification {
public:
    DiscountsNotification() : Notification("Discounts") {}

    std::vector<DiscountInfo> Discounts;
    std::int32_t WinsCount = 0;

    /// Returns false for a discount on something that the player owns or cannot use.
    bool Add(const std::shared_ptr<DiscountNotification>& discount);
    void Clear();

    bool CheckEquality(const Notification&) const override { return false; }
    UIWindow* ShowWindow() override;
};

/// These two are shown as a part of an IAPOfferNotification.
class IAPDiscountNotification : public Notification, public Networking::Messages::IAPDiscountMessage {
public:
    IAPDiscountNotification() : Notification(NotificationType::IAPDiscount) {}

    bool CheckEquality(const Notification& other) const override;
};

class IAPPriceNotification : public Notification, public Networking::Messages::IAPPriceMessage {
public:
    IAPPriceNotification() : Notification(NotificationType::IAPPrice) {}

    bool CheckEquality(const Notification& other) const override;
};

/// All products of the store that have a new price or a discount.
class IAPOfferNotification : public Notification, public ICompositeNotification {
public:
    IAPOfferNotification() : Notification(NotificationType::IAPOffer) {}

    Collections::IndexedSet<const ProductInfo*> Products;

    /// Both return false if the product is unknown or owned, or if the profile has the offer already.
    bool Add(const std::shared_ptr<IAPDiscountNotification>& iapDiscount);
    bool Add(const std::shared_ptr<IAPPriceNotification>& iapPrice);

    bool CheckEquality(const Notification&) const override { return false; }
    UIWindow* ShowWindow() override;

private:
    void Append(NotificationPtr message, const ProductInfo& product);
};

/// The offer wall owes the player premium coins. This is never queued, because the profile remembers the debt.
class OfferCompletedNotification : public Notification, public Networking::Messages::OfferCompletedMessage {
public:
    OfferCompletedNotification() : Notification(NotificationType::OfferCompleted) {}

    bool CheckEquality(const Notification& other) const override;
};

class SpecialOfferNotification : public Notification, public Networking::Messages::SpecialOfferMessage {
public:
    SpecialOfferNotification() : Notification(NotificationType::SpecialOffer) {}

    bool CheckEquality(const Notification& other) const override;
    UIWindow* ShowWindow() override;
};

class PremiumMembershipOffer : public Notification {
public:
    PremiumMembershipOffer() : Notification(NotificationType::PremiumMembershipOffer) {}

    UIWindow* ShowWindow() override;
};

class UnlimitedGameplayOffer : public Notification {
public:
    UnlimitedGameplayOffer() : Notification(NotificationType::UnlimitedGameplayOffer) {}

    UIWindow* ShowWindow() override;
};

class CustomMatchDurationOffer : public Notification {
public:
    CustomMatchDurationOffer() : Notification(NotificationType::CustomMatchDurationOffer) {}

    UIWindow* ShowWindow() override;
};

}  // namespace Data::Notifications
