#pragma once

#include <compare>

#include "services/notifications/INotificationService.h"

namespace Notifications {

enum class NotificationExecuteMode { Inexact, Exact, ExactAndAllowWhileIdle };

/// A request to a platform's notification manager. The members are in the order of its arguments.
struct NotificationRequest {
    std::int32_t Id = 0;
    std::int64_t Delay = 0;  // in milliseconds
    std::string Title, Message, Ticker;
    std::int32_t Sound = 0, Vibrate = 0, Lights = 0;  // 1 turns them on
    std::string BigIcon, SmallIcon;
    std::int32_t Color = 0;  // as 0xRRGGBB
    std::int32_t ExecuteMode = 0;
    std::string Activity;  // what is opened by a touch

    auto operator<=>(const NotificationRequest&) const = default;
};

/// A platform's notification manager. On this machine that is StoredNotifications.
class INotificationPlugin {
public:
    virtual ~INotificationPlugin() = default;

    virtual void SetNotification(const NotificationRequest& request) = 0;
    virtual void CancelNotification(std::int32_t id) = 0;
};

/// Requests notifications with the platform's usual sound and light, and with the game's colour.
class AndroidNotificationService : public INotificationService {
public:
    static constexpr std::string_view SmallIcon = "notify_icon_small", MainActivity = "Chalkline";

    explicit AndroidNotificationService(INotificationPlugin& plugin) : _plugin(plugin) {}

    void ScheduleLocalNotification(std::int32_t id, std::int64_t delay, std::string title,
                                   std::string message) override;
    void CancelNotification(std::int32_t id) override { _plugin.CancelNotification(id); }

private:
    INotificationPlugin& _plugin;
};

}  // namespace Notifications
