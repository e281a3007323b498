#include "ui/menus/services/ReminderBanner.h"

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "engine/scene/Clock.h"
#include "engine/ui/files/LayoutClass.h"
#include "services/notifications/LocalNotificationUtility.h"

namespace UI {

const engine::LayoutClass<ReminderBanner> reminderBannerClass{"ReminderBanner"};

void ReminderBanner::OnFrame() {
    if (engine::Time().Real() < _shownUntil) return;

    const bool isInMatch = Grid::SEC && Grid::SEC->CurrentMatch;
    const auto reminder = isInMatch ? std::nullopt : LocalNotificationUtility::Stored().TakeDue();
    _panel->SetActive(reminder.has_value());
    if (!reminder) return;

    _title->Set(reminder->Title);
    _message->Set(reminder->Message);
    _shownUntil = engine::Time().Real() + SecondsShown;
}

}  // namespace UI
