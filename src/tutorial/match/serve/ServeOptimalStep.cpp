#include "tutorial/match/serve/ServeOptimalStep.h"

#include "engine/input/Gamepad.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "match/input/gestures/Court.h"
#include "match/referee/strike/ServeGame.h"
#include "services/analytics/AnalyticsHelper.h"
#include "tutorial/match/serve/ServePlaces.h"
#include "tutorial/match/serve/TossMoment.h"
#include "tutorial/windows/LessonMessages.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowWaits.h"

namespace Tutorial::Match {
namespace {

constexpr int ServeInputLayer = 100;

const engine::LayoutClass<ServeOptimalStep> serveOptimalStepClass{"ServeOptimalStep"};

}  // namespace

engine::Routine ServeOptimalStep::Waiting() {
    _isReady = false;
    UIManager::AddInputProcessor(*this, ServeInputLayer);
    co_await WaitForPerfectToss();
    if (!IsTossInAir()) {
        CloseStepRequest();
        co_return;
    }

    StepPauseIfNeeded();
    auto& message = UI::Tutorial::ServeMessageWindow::Show();
    SpeakThrough(message);
    const WaitForShowing showing(message);
    co_await showing;

    Demonstrate([] { ServePlaces::PointAtTarget(/*withText*/ true); });
    ServePlaces::HighlightTarget();
    LetThrough(*Court::Instance);
    WhileOpen += ServeGame::MiniGameUpdate_E.Connect([this](const ServeGame::MiniGameUpdateEventArgs& update) {
        if (update.Status == ServeMiniGameStatus::End) CloseStepRequest();
    });
    _isReady = true;
}

bool ServeOptimalStep::ProcessInput() {
    using Pad = JoystickInputController;
    if (!_isReady) {
        const bool isStriking = Pad::ActiveDevice()[engine::PadButton::RightTrigger].IsHeld();
        return isStriking || !Pad::IsStickBiased(GamepadKey::RightStick);
    }
    return !Pad::IsKeyDown(GamepadKey::RightTrigger);
}

void ServeOptimalStep::OnClosing(bool) {
    Utilities::AnalyticsHelper::TutorialStep("ServeOptimal");
    StartLesson(TutorialStepId::MatchTapServe);
}

void ServeOptimalStep::OnAfterStepClose(bool) {
    DeactivateStep();
}

}  // namespace Tutorial::Match
