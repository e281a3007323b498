#include "tutorial/match/LessonStep.h"

#include "core/diagnostics/Log.h"
#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "engine/base/Strings.h"
#include "match/character/model/Character.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "match/physics/Ball.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "tutorial/TutorialLine.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/TutorialPointer.h"
#include "ui/screens/match/ScoreTextUIController.h"

namespace Tutorial::Match {

void LessonStep::OnActivated() {
    WhileArmed += Judge::MatchEnd_E.Connect([this] { OnMatchEnded(); });

    // Logged to help somebody who got stuck in a lesson.
    WhileArmed += CharacterGameBehaviour::SetHitPoint_E.Connect([](const SetHitPointEventArgs& aim) {
        if (aim.Position)
            Log::Write(LogCategory::Tutorial, "Hit point set by {0}. {1}", aim.ShotSourceCourtSide,
                       aim.IsExecuted ? "Executed" : "Not executed");
    });
    WhileArmed += CharacterGameBehaviour::BallMissed.Connect([](const Ball& ball) {
        if (ball.HitInfo)
            Log::Write(LogCategory::Tutorial, "Ball missed. Hit from {0}", ball.HitInfo->ShotFromCourtSide);
    });
    WhileArmed += Judge::Goal_E.Connect([](const GoalEventArgs& goal) {
        Log::Write(LogCategory::Tutorial, "Goal scored by {0} because of {1}", goal.GoalOfPlayer, goal.GoalReason);
    });
}

void LessonStep::OnDeactivated() {
    StepResumeIfNeeded();
    PlayOn();
    CloseMessage();
}

void LessonStep::DoCloseStep(bool isSkipped) {
    const bool wasOpened = IsStepOpened();
    WhileOpen.Clear();  // closing the windows of the lesson must not look as if the player had closed them
    TutorialBasicStep::DoCloseStep(isSkipped);
    if (!IsMatchOver()) OnClosing(isSkipped);
    if (!wasOpened) OnAfterStepClose(isSkipped);
}

void LessonStep::OnMatchEnded() {
    DeactivateStep();
    Grid::JDG->ResetMatchModifiers();
}

bool LessonStep::AreSwipesTaught() {
    return !JoystickInputController::IsGamepadActive() && TutorialType() != ::TutorialType::Tap;
}

bool LessonStep::IsMatchOver() {
    const auto& match = Grid::JDG->CurrentOrPreviousMatch();
    return !match || match->IsComplete;
}

WallAI& LessonStep::CoachWall() {
    return *Coach().WallAI;
}

void LessonStep::StartLesson(TutorialStepId id) {
    if (!IsMatchOver()) TutorialManager::Instance->ActivateStep(id);
}

void LessonStep::OpenLesson(TutorialStepId id) {
    StartLesson(id);
    if (!IsMatchOver()) TutorialManager::Instance->OpenStepRequest(id);
}

std::shared_ptr<MatchObjectives::MatchObjective> LessonStep::FindObjective(
    bool (*isWanted)(const MatchObjectives::MatchObjective&)) const {
    for (const auto& objective : Grid::JDG->ActiveObjectives()) {
        if (isWanted(*objective)) return objective;
    }
    Grid::BugReporter->SendAutoReport(engine::Format("The lesson {0} has no objective", StepName()));
    return nullptr;
}

// Time and input

void LessonStep::SetSpeed(float speed) {
    if (speed == 1) return _slowMotion.Release();

    if (!_slowMotion) _slowMotion = engine::Time().Slow("Lesson " + StepName());
    _slowMotion.Set(speed);
}

void LessonStep::Freeze() {
    Grid::SEC->SetGamePaused(true);
    _isFrozen = true;
}

void LessonStep::AwaitShot() {
    Freeze();
    LetPlay();
}

void LessonStep::PlayOn() {
    SetSpeed(1);
    HoldBackAll();
    // After the end of a match the game stays paused: that pause is not the lesson's.
    if (std::exchange(_isFrozen, false) && !IsMatchOver()) Grid::SEC->SetGamePaused(false);
}

// What the player sees

void LessonStep::ShowBottomHint(std::string text, bool keepWhenHit, bool hideOnInput, float fadeSeconds) {
    ScoreTextUIController& line = *ScoreTextUIController::Instance;
    line.SetBottomHintText(std::move(text));
    line.ShowBottomHint(keepWhenHit, hideOnInput, fadeSeconds);
}

void LessonStep::HideBottomHint() {
    if (ScoreTextUIController::Instance) ScoreTextUIController::Instance->HideBottomHint();
}

void LessonStep::ShowCompleted(const MatchObjectives::MatchObjective& objective) {
    const std::string text = engine::ReplaceAll(objective.CompletedDescription(), "<sprite", " <sprite");
    ShowBottomHint(text, /*keepWhenHit*/ true, /*hideOnInput*/ true);
}

void LessonStep::Demonstrate(std::function<void()> show) {
    TutorialPointer::Instance->ShowForDevice([show = std::move(show)] {
        HideHand();  // and the line that was drawn for the last gesture
        show();
    });
}

void LessonStep::HideHand() {
    if (TutorialPointer::Instance) TutorialPointer::Instance->Hide();
    if (TutorialLine::Instance) TutorialLine::Instance->Hide();
}

}  // namespace Tutorial::Match
