#include "services/notifications/AndroidNotificationService.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace Notifications {

void AndroidNotificationService::ScheduleLocalNotification(std::int32_t id, std::int64_t delay, std::string title,
                                                           std::string message) {
    constexpr std::int32_t blue = 0x77AAFF;
    _plugin.SetNotification({.Id = id,
                             .Delay = delay,
                             .Title = std::move(title),
                             .Message = message,
                             .Ticker = message,
                             .Sound = 1,
                             .Vibrate = 1,
                             .Lights = 1,
                             .SmallIcon = std::string(SmallIcon),
                             .Color = blue,
                             .ExecuteMode = static_cast<std::int32_t>(NotificationExecuteMode::Inexact),
                             .Activity = std::string(MainActivity)});
}

void DummyNotificationService::ScheduleLocalNotification(std::int32_t id, std::int64_t, std::string,
                                                         std::string message) {
    engine::Log::Info(engine::Format("Schedule Local Notification '{0}': {1}", id, message));
}

}  // namespace Notifications
