#include "profile/notifications/NotificationQueue.h"

#include "profile/notifications/Notifications.h"

namespace {

bool IsSame(const Notification& held, const Notification& newer) {
    return held.Id == newer.Id && newer.CheckEquality(held);
}

bool HoldsSame(const std::vector<NotificationPtr>& records, const Notification& newer) {
    return std::ranges::any_of(records, [&](const NotificationPtr& held) {
        if (IsSame(*held, newer)) return true;

        const auto* merged = held->As<ICompositeNotification>();
        return merged && HoldsSame(merged->OriginalMessages, newer);
    });
}

}  // namespace

bool NotificationQueue::Add(const NotificationPtr& record) {
    using namespace Data::Notifications;
    if (IsRegistered(*record)) return false;
    if (record->As<OfferCompletedNotification>()) return true;

    if (const auto discount = std::dynamic_pointer_cast<IAPDiscountNotification>(record))
        return _iapOfferNotification->Add(discount);
    if (const auto price = std::dynamic_pointer_cast<IAPPriceNotification>(record))
        return _iapOfferNotification->Add(price);
    if (const auto discount = std::dynamic_pointer_cast<DiscountNotification>(record))
        return _discountsNotification->Add(discount);

    _active.push_back(record);
    return true;
}

bool NotificationQueue::IsRegistered(const Notification& record) const {
    return HoldsSame(_active, record) || HoldsSame(_read, record) ||
           HoldsSame(_discountsNotification->OriginalMessages, record) ||
           HoldsSame(_iapOfferNotification->OriginalMessages, record);
}

void NotificationQueue::Forget(const NotificationPtr& record, bool isUnconfirmed) {
    // If the queue does not hold it any more, it belongs to a player who has logged out.
    if (std::erase(_read, record) > 0 && isUnconfirmed) _unconfirmed.push_back(record);
}

bool NotificationQueue::TakeUnconfirmed(const Notification& repeated) {
    return std::erase_if(_unconfirmed, [&](const NotificationPtr& held) { return IsSame(*held, repeated); }) > 0;
}

bool NotificationQueue::HasPending() const {
    return !_active.empty() || !_discountsNotification->Discounts.empty() ||
           _iapOfferNotification->Products.Count() > 0;
}

void NotificationQueue::QueueDiscountsIfNeed() {
    using namespace Data::Notifications;
    if (!_active.empty()) return;

    if (!_discountsNotification->Discounts.empty()) {
        _active.push_back(std::exchange(_discountsNotification, std::make_shared<DiscountsNotification>()));
    } else if (_iapOfferNotification->Products.Count() > 0) {
        _active.push_back(std::exchange(_iapOfferNotification, std::make_shared<IAPOfferNotification>()));
    }
}

void NotificationQueue::Sort() {
    for (auto record = _active.begin(); record != _active.end(); ++record) {
        if ((*record)->As<Data::Notifications::LevelUpNotification>()) std::rotate(_active.begin(), record, record + 1);
    }
}

void NotificationQueue::RemoveType(std::string_view type) {
    std::erase_if(_active, [&](const NotificationPtr& record) { return record->Type == type; });
}
