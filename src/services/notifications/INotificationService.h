#pragma once

#include <cstdint>
#include <string>

namespace Notifications {

/// Reminders that show up after a delay. The profile's inbox is something else: NotificationManager.
class INotificationService {
public:
    virtual ~INotificationService() = default;

    /// `delay` is in milliseconds. It replaces a reminder with the same id.
    virtual void ScheduleLocalNotification(std::int32_t id, std::int64_t delay, std::string title,
                                           std::string message) = 0;
    virtual void CancelNotification(std::int32_t id) = 0;
};

/// For a game that nobody watches: it only logs.
class DummyNotificationService : public INotificationService {
public:
    void ScheduleLocalNotification(std::int32_t id, std::int64_t delay, std::string title,
                                   std::string message) override;
    void CancelNotification(std::int32_t) override {}
};

}  // namespace Notifications
