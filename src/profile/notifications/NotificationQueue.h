#pragma once

#include "profile/notifications/OfferNotifications.h"

/// The notifications that wait to be shown, and those that the server may still repeat. NotificationManager owns it.
class NotificationQueue {
public:
    /// Tells whether the record is new. Discounts and offers of the store are merged, and wait behind everything else.
    bool Add(const NotificationPtr& record);
    bool IsRegistered(const Notification& record) const;

    /// Without the merged records that are still collecting.
    const std::vector<NotificationPtr>& Active() const { return _active; }
    bool HasPending() const;

    /// Puts a merged record into an empty queue.
    void QueueDiscountsIfNeed();
    /// Level-ups come first, the latest at the head.
    void Sort();
    void Remove(const NotificationPtr& record) { std::erase(_active, record); }
    void RemoveType(std::string_view type);

    /// From its confirmation until the reply to that, a record still counts as registered.
    void MarkRead(NotificationPtr record) { _read.push_back(std::move(record)); }
    /// With `isUnconfirmed` the server will repeat it, and TakeUnconfirmed knows the repetition.
    void Forget(const NotificationPtr& record, bool isUnconfirmed);
    /// Whether this is such a repetition. It can be confirmed again, and is no news.
    bool TakeUnconfirmed(const Notification& repeated);

private:
    std::vector<NotificationPtr> _active, _read, _unconfirmed;
    std::shared_ptr<Data::Notifications::DiscountsNotification> _discountsNotification =
        std::make_shared<Data::Notifications::DiscountsNotification>();
    std::shared_ptr<Data::Notifications::IAPOfferNotification> _iapOfferNotification =
        std::make_shared<Data::Notifications::IAPOfferNotification>();
};
