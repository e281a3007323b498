#include "tutorial/UserActivityTracker.h"

#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/windows/UIScreen.h"
#include "ui/framework/windows/UIWindow.h"

namespace Tutorial {

const engine::LayoutClass<UserActivityTracker> userActivityTrackerClass{"UserActivityTracker"};

void UserActivityTracker::OnEnable() {
    Note();
    WhileEnabled += UIWindow::WindowOpened.Connect(Note);
    WhileEnabled += UIWindow::WindowClosed.Connect(Note);
    WhileEnabled += UI::UIScreen::CurrentScreenChanged.Connect(Note);
}

}  // namespace Tutorial
