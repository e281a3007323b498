/*
 * Declares the notification window that offers a visit to the game's page, with one handler for
 * each answer and a toggle to stop further invitations. The base class holds the notification
 * record, and both handlers share the private Answer.
 */
#pragma once

#include "engine/ui/controls/Toggle.h"
#include "profile/notifications/Notifications.h"
#include "ui/menus/notifications/NotificationWindow.h"

namespace UI::Notifications {

/// Invites the player to visit the game's page in the social network.
class FollowFacebookNotificationWindow : public NotificationWindow<::Data::Notifications::FollowFacebookNotification> {
public:
    // Takes shared ownership of the record, which is moved on into the window.
    static FollowFacebookNotificationWindow& Show(
        std::shared_ptr<::Data::Notifications::FollowFacebookNotification> record);

    void OnFollowClicked();
    void OnSkipClicked();

    template <class V> static void Fields(V& v) {
        // Binds the inherited fields first, then this window's own.
        NotificationWindow::Fields(v);
        v("_dontShowAgainToggle", &FollowFacebookNotificationWindow::_dontShowAgainToggle);
        v("OnFollowClicked", &FollowFacebookNotificationWindow::OnFollowClicked);
        v("OnSkipClicked", &FollowFacebookNotificationWindow::OnSkipClicked);
    }

private:
    // Starts each showing with the toggle off, so a choice left from an earlier record is not
    // taken over.
    void OnSetData() override { _dontShowAgainToggle->Set(false); }
    void Answer(float value);

    engine::Ref<engine::Toggle> _dontShowAgainToggle;
};

}  // namespace UI::Notifications
