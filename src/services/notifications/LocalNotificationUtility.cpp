#include "services/notifications/LocalNotificationUtility.h"

#include <memory>

#include "engine/base/Statics.h"
#include "services/Availability.h"

namespace {

std::optional<Notifications::StoredNotifications> storedNotifications;
std::unique_ptr<Notifications::INotificationService> notificationService;
const engine::StaticReset forgetNotifications{[] {
    notificationService.reset();
    storedNotifications.reset();
}};

}  // namespace

Notifications::INotificationService& LocalNotificationUtility::Service() {
    if (!notificationService && Services::HaveAudience) {
        notificationService = std::make_unique<Notifications::AndroidNotificationService>(Stored());
    } else if (!notificationService) {
        notificationService = std::make_unique<Notifications::DummyNotificationService>();
    }
    return *notificationService;
}

Notifications::StoredNotifications& LocalNotificationUtility::Stored() {
    if (!storedNotifications) storedNotifications.emplace();
    return *storedNotifications;
}
