#pragma once

#include "profile/notifications/OfferNotifications.h"

/// The notifications that wait to be shown, and those that the server may still repeat. A part of NotificationManager.
class NotificationQueue {
public:
    /// Returns whether the notification is new. Discounts and offers of the store are collected in one notification
    /// each, which waits until the rest has been shown.
    bool Add(const NotificationPtr& record);
    bool IsRegistered(const Notification& record) const;

    /// Does not include discounts and offers that are still being collected.
    const std::vector<NotificationPtr>& Active() const { return _active; }
    bool HasPending() const;

    /// If the queue is empty, the collected discounts or offers join it.
    void QueueDiscountsIfNeed();
    /// Moves level-ups to the front, the latest one first.
    void Sort();
    void Remove(const NotificationPtr& record) { std::erase(_active, record); }
    void RemoveType(std::string_view type);

    /// For a notification that is being confirmed. Until the server has replied, it still counts as registered.
    void MarkRead(NotificationPtr record) { _read.push_back(std::move(record)); }
    /// For a notification whose confirmation has ended. With `isUnconfirmed` the server will repeat it, and
    /// TakeUnconfirmed will recognise it.
    void Forget(const NotificationPtr& record, bool isUnconfirmed);
    /// Returns whether this is such a repetition. Then it is not new, and only has to be confirmed again.
    bool TakeUnconfirmed(const Notification& repeated);

private:
    std::vector<NotificationPtr> _active, _read, _unconfirmed;
    std::shared_ptr<Data::Notifications::DiscountsNotification> _discountsNotification =
        std::make_shared<Data::Notifications::DiscountsNotification>();
    std::shared_ptr<Data::Notifications::IAPOfferNotification> _iapOfferNotification =
        std::make_shared<Data::Notifications::IAPOfferNotification>();
};
