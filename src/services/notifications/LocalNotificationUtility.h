#pragma once

#include <chrono>

#include "services/notifications/StoredNotifications.h"

/// Schedules and cancels reminders. Errors are never reported to the caller. Main thread only.
class LocalNotificationUtility {
public:
    /// These two are created when they are first needed.
    static Notifications::INotificationService& Service();
    /// The reminders that are scheduled on this machine.
    static Notifications::StoredNotifications& Stored();

    static void ScheduleNotification(std::int32_t id, std::chrono::milliseconds delay, std::string title,
                                     std::string message) {
        Service().ScheduleLocalNotification(id, delay.count(), std::move(title), std::move(message));
    }
    static void CancelNotification(std::int32_t id) { Service().CancelNotification(id); }
};
