/*
 * Handles the player's answer to the invitation to the game's Facebook page. Both buttons go
 * through Answer, which logs the choice, stores the wish not to be asked again and then calls
 * OnOkClicked.
 */
#include "ui/menus/social/FollowFacebookNotificationWindow.h"

#include "core/session/Grid.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/EventParameters.h"
#include "services/facebook/IFacebookService.h"

namespace UI::Notifications {

const engine::LayoutClass<FollowFacebookNotificationWindow> followFacebookWindowClass{
    "FollowFacebookNotificationWindow"};

FollowFacebookNotificationWindow& FollowFacebookNotificationWindow::Show(
    std::shared_ptr<::Data::Notifications::FollowFacebookNotification> record) {
    return OpenWith<FollowFacebookNotificationWindow>("FollowFacebookNotificationWindow", std::move(record),
                                                      "followFacebookWindow != null");
}

// The value is 1 for follow and 0 for skip. The toggle counts with either button.
void FollowFacebookNotificationWindow::Answer(float value) {
    Grid::Facebook().LogAppEvent("FBFollowOffer", value, {});
    // Only a set toggle is saved; leaving it off does not clear an earlier wish.
    if (_dontShowAgainToggle->IsOn()) {
        Grid::PLC->Hints().DontShowFollowFacebook = true;
        Grid::PLC->SaveChangedHints();
    }
    OnOkClicked();
}

void FollowFacebookNotificationWindow::OnFollowClicked() {
    // The answer is logged and the hint saved before the page opens.
    Answer(1);
    Grid::Facebook().OpenPage();
}

void FollowFacebookNotificationWindow::OnSkipClicked() {
    Answer(0);
}

}  // namespace UI::Notifications
