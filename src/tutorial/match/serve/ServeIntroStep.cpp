#include "tutorial/match/serve/ServeIntroStep.h"

#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/text/LocalizationManager.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/character/adjustment/CharacterAutoServe.h"
#include "match/character/model/Character.h"
#include "match/input/gamepad/GamepadTexts.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "match/referee/Judge.h"
#include "match/referee/objectives/PlacementObjectives.h"
#include "services/analytics/AnalyticsHelper.h"
#include "tutorial/match/BlackCurtain.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowWaits.h"

namespace Tutorial::Match {
namespace {

constexpr engine::RealSeconds PauseAroundServeIntro{0.5};

const engine::LayoutClass<ServeIntroStep> serveIntroStepClass{"ServeIntroStep"};

std::string ServeIntroText(bool isTap) {
    using GamepadTexts::Text;
    const auto text = [](std::string_view touch, std::string_view keyboard) {
        return Text(touch, keyboard, "tutorial.match.serveintro.gamepad", GamepadKey::RightStick,
                    GamepadKey::RightTrigger);
    };
    return isTap ? text("tutorial.match.servetapintro", "tutorial.match.servetapintro.keyboard")
                 : text("tutorial.match.serve", "tutorial.match.serve");
}

}  // namespace

void ServeIntroStep::OnActivated() {
    LessonStep::OnActivated();
    _serveHold.emplace();
    Grid::JDG->ConstantServeCourtSideForTutorialMatch = PlayerCourtSides::BottomPlayer;
    UIManager::AddInputProcessor(*this, InputLayer::TutorialWindows + 1);
}

void ServeIntroStep::OnDeactivated() {
    LessonStep::OnDeactivated();
    _serveHold.reset();
}

bool ServeIntroStep::ProcessInput() {
    UIWindow* talk = MessageWindow();
    if (!talk || !talk->IsShown) return true;
    if (!JoystickInputController::IsStickBiased(GamepadKey::RightStick)) return false;  // the talk takes the rest

    talk->Close();
    return true;
}

engine::Routine ServeIntroStep::Waiting() {
    co_await PauseAroundServeIntro;
    BlackCurtain curtain;
    const engine::Handle draw = curtain.Draw();
    co_await draw;

    _serveHold.reset();
    Grid::JDG->InterruptServe(/*tutorialTransitionDelay*/ 0);
    Grid::JDG->AddObjective(std::make_shared<MatchObjectives::PerformServeObjective>(ServesToLearn));
    PlayOn();
    co_await engine::NextStep{};

    const engine::Handle open = curtain.Open();
    co_await open;
    co_await PauseAroundServeIntro;

    StepPauseIfNeeded();
    Player().AutoServe()->SetEnabled(false);
    if (!Grid::JDG->TopPlayer) {
        Grid::BugReporter->SendAutoReport("TopPlayer is null in matche ServeIntro step");
        SkipStep();
        co_return;
    }
    Coach().AutoAjustment->SetEnabled(true);

    UIWindow& talk = OpenConversationWindowText(ConversationLayout::LeftRightBottom,
                                                {[] { return ServeIntroText(MatchTutorialType() == Variant::Tap); }});
    const WaitForShowing showing(talk);
    co_await showing;
}

void ServeIntroStep::OnClosing(bool) {
    Utilities::AnalyticsHelper::TutorialStep("ServeIntro");
    OpenLesson(AreSwipesTaught() ? TutorialStepId::MatchSwipeToToss : TutorialStepId::MatchSetServePoint);
}

void ServeIntroStep::OnAfterStepClose(bool) {
    DeactivateStep();
}

}  // namespace Tutorial::Match
