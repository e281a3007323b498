#include "tutorial/match/LessonStep.h"

#include "core/diagnostics/Log.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/text/LocalizationManager.h"
#include "core/types/GameplayExtentions.h"
#include "engine/base/Strings.h"
#include "match/character/model/Character.h"
#include "match/input/gestures/Court.h"
#include "match/physics/Ball.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "tutorial/TutorialLine.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/TutorialPointer.h"
#include "tutorial/match/LessonProgress.h"
#include "ui/screens/match/ScoreTextUIController.h"

namespace Tutorial::Match {
namespace {
constexpr float ConsolationFade = 0.25f;
constexpr int OutOfReachUntilEasier = 2;

engine::Event<> breakingOff;
bool isBreakingOff = false;
}  // namespace

void LessonStep::BreakOff() {
    isBreakingOff = true;
    breakingOff.Raise();
    isBreakingOff = false;

    const auto objectives = Grid::JDG->ActiveObjectives();
    for (const auto& objective : std::vector(objectives.begin(), objectives.end())) objective->Fail();
    Grid::SEC->SetGamePaused(false);
}

void LessonStep::OnActivated() {
    WhileArmed += Judge::MatchEnd_E.Connect([this] { OnMatchEnded(); });
    WhileArmed += breakingOff.Connect([this] { OnMatchEnded(); });

    _outOfReachInRow = 0;
    WhileArmed += CharacterGameBehaviour::HitBall_E.Connect([this](const HitBallEventArgs& hit) {
        if (IsBottom(hit.ShotFromSide)) _outOfReachInRow = 0;
    });

    // Logged to help somebody who got stuck in a lesson.
    WhileArmed += CharacterGameBehaviour::SetHitPoint_E.Connect([this](const SetHitPointEventArgs& aim) {
        if (!aim.Position) return;

        EaseCoachsBall(aim);
        Log::Write(LogCategory::Tutorial, "Hit point set by {0}. {1}", aim.ShotSourceCourtSide,
                   aim.IsExecuted ? "Executed" : "Not executed");
    });
    WhileArmed += CharacterGameBehaviour::BallMissed.Connect([this](const Ball& ball) {
        if (!ball.HitInfo) return;

        if (WasOutOfReach(ball)) ++_outOfReachInRow;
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

bool LessonStep::IsMatchOver() {
    const auto& match = Grid::JDG->CurrentOrPreviousMatch();
    return !match || match->IsComplete || isBreakingOff;
}

Character& LessonStep::Player() {
    AutobugAssertation::IsNotNull(Grid::JDG->BottomPlayer, "bottomPlayer != null");
    return *Grid::JDG->BottomPlayer;
}

Character& LessonStep::Coach() {
    AutobugAssertation::IsNotNull(Grid::JDG->TopPlayer, "topPlayer != null");
    return *Grid::JDG->TopPlayer;
}

WallAI& LessonStep::CoachWall() {
    return *Coach().WallAI;
}

bool LessonStep::WasOutOfReach(const Ball& ball) {
    return ball.HitInfo && IsTop(ball.HitInfo->ShotFromCourtSide) &&
           ball.IsBallExitTargetCharacterCapsuleWithExistingNextShotPoint;
}

void LessonStep::EaseCoachsBall(const SetHitPointEventArgs& aim) const {
    if (!IsTop(aim.ShotSourceCourtSide) || aim.IsExecuted || _outOfReachInRow < OutOfReachUntilEasier) return;

    const glm::vec3 from = Coach().RootTransform().Position(), to = Player().RootTransform().Position();
    glm::vec3& target = aim.ShotPoint->PlannedPosition;
    target.x = glm::mix(from.x, to.x, (target.z - from.z) / (to.z - from.z));
}

void LessonStep::StartLesson(TutorialStepId id) {
    if (IsMatchOver()) return;

    LessonProgress::OnLessonBegins(id);
    TutorialManager::Instance->ActivateStep(id);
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

bool LessonStep::IsNewTry(const CourtTouchingEventArgs& refused) {
    if (refused.Gesture != GestureType::Click) return true;

    const double now = engine::Time().Real();
    return now - std::exchange(_lastRefusedClick, now) > Court::DoubleClickTimeTreshhold;
}

// What the player sees

void LessonStep::ShowBottomHint(std::string text, bool keepWhenHit, bool hideOnInput, float fadeSeconds) {
    ScoreTextUIController& line = *ScoreTextUIController::Instance;
    line.SetBottomHintText(std::move(text));
    line.ShowBottomHint(keepWhenHit, hideOnInput, Grid::SEC->IsGamePaused() ? 0 : fadeSeconds);
}

void LessonStep::HideBottomHint() {
    if (ScoreTextUIController::Instance) ScoreTextUIController::Instance->HideBottomHint();
}

void LessonStep::ShowConsolation() {
    ShowBottomHint(LocalizationManager::Text("tutorial.hint.goon"), /*keepWhenHit*/ true, /*hideOnInput*/ false,
                   ConsolationFade);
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
