#pragma once

#include <functional>
#include <list>
#include <string>

#include "engine/overlay/OverlayPanel.h"
#include "engine/scene/Routine.h"
#include "profile/notifications/Notification.h"

namespace UI::Developer_Menu {

/// Shows any notification window without the server: it queues the record that a message or a rule would have made,
/// and returns to the main screen, where the manager shows it.
class NotificationsDevMenu : public engine::OverlayPanel {
public:
    NotificationsDevMenu();

    engine::overlay::Field LeagueLevel{"League level"}, PlayerLevel{"Player's level"}, Place{"Place"};

    /// One for each window, in the order in which they stand.
    const std::list<engine::overlay::Button>& Buttons() const { return _buttons; }

protected:
    void OnShown() override;
    void Refresh() override;

private:
    void Add(std::string caption, std::function<void()> act);
    /// Also returns to the main screen.
    void AddNotification(std::string caption, std::function<NotificationPtr()> make, bool isDebug = false);

    NotificationPtr LevelUp() const;
    NotificationPtr LeagueEnded() const;
    NotificationPtr TournamentResult() const;
    static void TryNewRacket();
    static engine::Routine DisplayNotification(NotificationPtr record);

    std::list<engine::overlay::Button> _buttons;
};

}  // namespace UI::Developer_Menu
