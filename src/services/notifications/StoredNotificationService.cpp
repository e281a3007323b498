#include "services/notifications/StoredNotificationService.h"

#include "core/util/TimeUtility.h"
#include "engine/base/Log.h"
#include "engine/formats/Json.h"
#include "engine/storage/Files.h"

namespace Notifications {
namespace {

std::string RemindersPath() {
    return engine::Files::SavesPath("/reminders.json");
}

bool IsDue(const StoredNotificationService::Reminder& reminder) {
    return reminder.DueTime <= TimeUtility::UnixTimeStampNow();
}

}  // namespace

StoredNotificationService::StoredNotificationService() {
    try {
        if (const auto text = engine::Files::ReadText(RemindersPath()))
            engine::ReadJson(engine::Json::Parse(*text), _pending);
    } catch (const engine::Exception& failure) {
        engine::Log::Warning(std::string("The reminders cannot be read: ") + failure.what());
    }
    std::erase_if(_pending, IsDue);
}

void StoredNotificationService::ScheduleLocalNotification(std::int32_t id, std::int64_t delay, std::string title,
                                                          std::string message) {
    std::erase_if(_pending, [&](const Reminder& reminder) { return reminder.Id == id; });
    _pending.push_back({id, TimeUtility::UnixTimeStampNow() + delay, std::move(title), std::move(message)});
    Save();
}

void StoredNotificationService::CancelNotification(std::int32_t id) {
    if (std::erase_if(_pending, [&](const Reminder& reminder) { return reminder.Id == id; }) > 0) Save();
}

std::optional<StoredNotificationService::Reminder> StoredNotificationService::TakeDue() {
    const auto due = std::ranges::find_if(_pending, IsDue);
    if (due == _pending.end()) return std::nullopt;

    const Reminder reminder = *due;
    CancelNotification(reminder.Id);
    return reminder;
}

void StoredNotificationService::Save() const {
    try {
        engine::Files::WriteText(RemindersPath(), engine::ToJson(_pending).ToString(2));
    } catch (const engine::FileError& failure) {
        engine::Log::Warning(std::string("The reminders cannot be saved: ") + failure.what());
    }
}

}  // namespace Notifications
