#pragma once

#include <cstdint>
#include <string>

namespace Notifications {

/// Schedules reminders, which are shown after a delay. The messages in the profile's inbox belong to
/// NotificationManager.
class INotificationService {
public:
    virtual ~INotificationService() = default;

    /// `delay` is in milliseconds. A reminder with the same id is replaced.
    virtual void ScheduleLocalNotification(std::int32_t id, std::int64_t delay, std::string title,
                                           std::string message) = 0;
    virtual void CancelNotification(std::int32_t id) = 0;
};

/// For a game that nobody looks at: only writes to the log.
class DummyNotificationService : public INotificationService {
public:
    void ScheduleLocalNotification(std::int32_t id, std::int64_t delay, std::string title,
                                   std::string message) override;
    void CancelNotification(std::int32_t) override {}
};

}  // namespace Notifications
