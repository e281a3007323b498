#pragma once

#include <optional>
#include <vector>

#include "services/notifications/AndroidNotificationService.h"

namespace Notifications {

/// Keeps reminders in a file of the data folder; UI::ReminderBanner shows them. Nothing is installed on the machine and
/// nothing runs after the game, so a reminder that falls due between two runs is dropped.
class StoredNotifications : public INotificationPlugin {
public:
    struct Reminder {
        std::int32_t Id = 0;
        std::int64_t DueTime = 0;  // Unix milliseconds of the device's clock
        std::string Title;
        std::string Message;

        template <class V> static void Fields(V& v) {
            v("Id", &Reminder::Id);
            v("Due", &Reminder::DueTime);
            v("Title", &Reminder::Title);
            v("Message", &Reminder::Message);
        }
    };

    StoredNotifications();

    void SetNotification(const NotificationRequest& request) override;
    void CancelNotification(std::int32_t id) override;

    /// Each reminder is given once.
    std::optional<Reminder> TakeDue();

private:
    void Save() const;

    std::vector<Reminder> _pending;
};

}  // namespace Notifications
