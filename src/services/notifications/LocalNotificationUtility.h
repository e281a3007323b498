#pragma once

#include <chrono>

#include "services/notifications/StoredNotifications.h"

/// The way to the reminders. Nothing here fails. Main thread only.
class LocalNotificationUtility {
public:
    /// Both are made on first use.
    static Notifications::INotificationService& Service();
    /// What waits on this machine.
    static Notifications::StoredNotifications& Stored();

    static void ScheduleNotification(std::int32_t id, std::chrono::milliseconds delay, std::string title,
                                     std::string message) {
        Service().ScheduleLocalNotification(id, delay.count(), std::move(title), std::move(message));
    }
    static void CancelNotification(std::int32_t id) { Service().CancelNotification(id); }
};
