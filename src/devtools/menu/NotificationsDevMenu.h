#pragma once

#include <functional>
#include <string>

#include "devtools/menu/TravelPanel.h"
#include "engine/scene/Routine.h"
#include "profile/notifications/Notification.h"

namespace UI::Developer_Menu {

/// Shows any notification window without the server: it queues the record that a message or a rule would have made, and
/// returns to the main screen, where the manager shows it.
class NotificationsDevMenu : public TravelPanel {
public:
    NotificationsDevMenu();

    engine::overlay::Field LeagueLevel{"League level"}, PlayerLevel{"Player's level"}, Place{"Place"};

protected:
    void OnShown() override;

private:
    /// Adds a button that queues the record and returns to the main screen.
    void AddNotification(std::string caption, std::function<NotificationPtr()> make, bool isDebug = false);

    NotificationPtr LevelUp() const;
    NotificationPtr LeagueEnded() const;
    NotificationPtr TournamentResult() const;
    static void TryNewRacket();
    static engine::Routine DisplayNotification(NotificationPtr record);
};

}  // namespace UI::Developer_Menu
