#include "services/notifications/LocalNotificationUtility.h"

#include "engine/base/Statics.h"

namespace {
std::optional<Notifications::StoredNotificationService> notificationService;
const engine::StaticReset forgetNotificationService{[] { notificationService.reset(); }};
}  // namespace

Notifications::StoredNotificationService& LocalNotificationUtility::Service() {
    if (!notificationService) notificationService.emplace();
    return *notificationService;
}
