#include "tutorial/match/FirstPowerClickStep.h"

#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "match/input/gestures/CourtEventArgs.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowWaits.h"
#include "ui/screens/match/MatchScreen.h"
#include "ui/screens/match/controls/PowerShotUI.h"

namespace Tutorial::Match {
namespace {
const engine::LayoutClass<FirstPowerClickStep> firstPowerClickStepClass{"FirstPowerClickStep"};
}

MatchActionButton& FirstPowerClickStep::ButtonOf(const Screens::MatchScreen& screen) const {
    return screen.PowerShotButton();
}

engine::Routine FirstPowerClickStep::Waiting() {
    StepPauseIfNeeded();
    UIWindow& message = OpenMessageWindow(messageText, MessageLayout::BottomRight, MessageButtons::None);
    WhileOpen += message.Clicked.Connect([this] { CloseStepRequest(); });
    UIManager::AddInputProcessor(*this, InputLayer::Screens);
    const WaitForShowing showing(message);
    co_await showing;
}

bool FirstPowerClickStep::OnCourtTouching(CourtTouchingEventArgs& touch) {
    touch.Cancel = true;
    CloseStepRequest();
    return false;
}

bool FirstPowerClickStep::ProcessInput() {
    if (!IsStepOpened()) return false;

    if (UI::Tutorial::LessonWindow::IsAnswered() || JoystickInputController::IsKeyDown(GamepadKey::ButtonB))
        CloseStepRequest();
    return true;
}

}  // namespace Tutorial::Match
