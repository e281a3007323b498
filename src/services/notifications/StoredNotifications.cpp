#include "services/notifications/StoredNotifications.h"

#include "core/util/TimeUtility.h"
#include "engine/base/Log.h"
#include "engine/formats/Json.h"
#include "engine/storage/Files.h"

namespace Notifications {
namespace {

std::string RemindersPath() {
    return engine::Files::SavesPath("/reminders.json");
}

bool IsDue(const StoredNotifications::Reminder& reminder) {
    return reminder.DueTime <= TimeUtility::UnixTimeStampNow();
}

}  // namespace

StoredNotifications::StoredNotifications() {
    try {
        if (const auto text = engine::Files::ReadText(RemindersPath()))
            engine::ReadJson(engine::Json::Parse(*text), _pending);
    } catch (const engine::Exception& failure) {
        engine::Log::Warning(std::string("The reminders cannot be read: ") + failure.what());
    }
    std::erase_if(_pending, IsDue);
}

void StoredNotifications::SetNotification(const NotificationRequest& request) {
    std::erase_if(_pending, [&](const Reminder& reminder) { return reminder.Id == request.Id; });
    _pending.push_back({request.Id, TimeUtility::UnixTimeStampNow() + request.Delay, request.Title, request.Message});
    Save();
}

void StoredNotifications::CancelNotification(std::int32_t id) {
    if (std::erase_if(_pending, [&](const Reminder& reminder) { return reminder.Id == id; }) > 0) Save();
}

std::optional<StoredNotifications::Reminder> StoredNotifications::TakeDue() {
    const auto due = std::ranges::find_if(_pending, IsDue);
    if (due == _pending.end()) return std::nullopt;

    const Reminder reminder = *due;
    CancelNotification(reminder.Id);
    return reminder;
}

void StoredNotifications::Save() const {
    try {
        engine::Files::WriteText(RemindersPath(), engine::ToJson(_pending).ToString(2));
    } catch (const engine::FileError& failure) {
        engine::Log::Warning(std::string("The reminders cannot be saved: ") + failure.what());
    }
}

}  // namespace Notifications
