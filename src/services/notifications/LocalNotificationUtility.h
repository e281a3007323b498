#pragma once

#include <chrono>

#include "services/notifications/StoredNotificationService.h"

/// The way to the reminders. Nothing here fails. Main thread only.
class LocalNotificationUtility {
public:
    /// Made on first use.
    static Notifications::StoredNotificationService& Service();

    static void ScheduleNotification(std::int32_t id, std::chrono::milliseconds delay, std::string title,
                                     std::string message) {
        Service().ScheduleLocalNotification(id, delay.count(), std::move(title), std::move(message));
    }
    static void CancelNotification(std::int32_t id) { Service().CancelNotification(id); }
};
