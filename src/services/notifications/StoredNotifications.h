#pragma once

#include <optional>
#include <vector>

#include "services/notifications/AndroidNotificationService.h"

namespace Notifications {

/// Keeps reminders in a file of the data folder; UI::ReminderBanner shows them. Nothing runs when the game is closed,
/// so a reminder whose time comes then is never shown.
class StoredNotifications : public INotificationPlugin {
public:
    struct Reminder {
        std::int32_t Id = 0;
        std::int64_t DueTime = 0;  // in Unix milliseconds of the device's clock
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

    /// A reminder whose time has come, or none. Each is returned only once.
    std::optional<Reminder> TakeDue();

private:
    void Save() const;

    std::vector<Reminder> _pending;
};

}  // namespace Notifications
