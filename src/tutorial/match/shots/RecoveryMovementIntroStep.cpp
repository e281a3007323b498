#include "tutorial/match/shots/RecoveryMovementIntroStep.h"

#include "ai/wall/WallAI.h"
#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/Character.h"
#include "match/input/gamepad/GamepadTexts.h"
#include "match/referee/Judge.h"
#include "match/referee/objectives/PlacementObjectives.h"
#include "services/analytics/AnalyticsHelper.h"
#include "tutorial/match/BlackCurtain.h"
#include "tutorial/match/shots/FreshServe.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowWaits.h"

namespace Tutorial::Match {
namespace {

constexpr engine::RealSeconds PauseAroundRecoveryIntro{0.5};

const engine::LayoutClass<RecoveryMovementIntroStep> recoveryMovementIntroStepClass{"RecoveryMovementIntroStep"};

std::string RecoveryIntroText(bool isTap) {
    const auto text = [](std::string_view touch, std::string_view keyboard) {
        return GamepadTexts::Text(touch, keyboard, "tutorial.match.setrecoverypoints.gamepad", GamepadKey::RightStick,
                                  GamepadKey::LeftStick);
    };
    return isTap ? text("tutorial.match.setrecoverypoints.tap", "tutorial.match.setrecoverypoints.keyboard")
                 : text("tutorial.match.setrecoverypoints.0", "tutorial.match.setrecoverypoints.0.keyboard");
}

}  // namespace

void RecoveryMovementIntroStep::OnActivated() {
    LessonStep::OnActivated();
    _serveHold.emplace();
    UIManager::AddInputProcessor(*this, InputLayer::Screens);
}

void RecoveryMovementIntroStep::OnDeactivated() {
    LessonStep::OnDeactivated();
    _serveHold.reset();
}

engine::Routine RecoveryMovementIntroStep::Waiting() {
    co_await PauseAroundRecoveryIntro;
    BlackCurtain curtain;
    const engine::Handle draw = curtain.Draw();
    co_await draw;

    _serveHold.reset();
    CoachWall().IsAutoServeEnabled = false;
    co_await BeginFreshServe();

    CoachWall().IsAutoServeEnabled = true;
    StepPauseIfNeeded();
    Grid::JDG->AddObjective(std::make_shared<MatchObjectives::SetRecoveryPointObjective>(RecoveriesToLearn));
    const engine::Handle open = curtain.Open();
    co_await open;
    co_await PauseAroundRecoveryIntro;

    UIWindow& talk = OpenConversationWindowText(
        ConversationLayout::LeftRightBottom, {[] { return RecoveryIntroText(MatchTutorialType() == Variant::Tap); }});
    const WaitForShowing showing(talk);
    co_await showing;
}

void RecoveryMovementIntroStep::OnClosing(bool) {
    Utilities::AnalyticsHelper::TutorialStep("recovery_intro");
    if (Grid::JDG->TopPlayer) {
        CoachWall().TargetShotPointType = WallAI::TargetShotPointsType::FarSidePoints;
    } else {
        Grid::BugReporter->SendAutoReport("TopPlayer is null when close SetRecoveryPointsIntro step");
    }
    StartLesson(TutorialStepId::MatchSetRecoveryPoints);
}

void RecoveryMovementIntroStep::OnAfterStepClose(bool) {
    DeactivateStep();
}

}  // namespace Tutorial::Match
