#include "tutorial/match/shots/ShotTimingStep.h"

#include "ai/wall/WallAI.h"
#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "core/types/GameplayExtentions.h"
#include "engine/math/Math.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/character/model/Character.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/input/commander/PlayerInputCharacterCommander.h"
#include "match/input/gamepad/GamepadControls.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "match/input/gestures/Court.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/club/EnviromentController.h"
#include "tutorial/LessonText.h"
#include "tutorial/TutorialPointer.h"
#include "tutorial/match/SwipeMoment.h"
#include "ui/screens/match/MatchScreen.h"
#include "ui/screens/match/controls/SwipeTimingView.h"

namespace Tutorial::Match {
namespace {

/// How near the moment to swipe must be for the hand to appear. For the first ball, and after a swipe that was not in
/// time, it appears earlier.
constexpr float EarlyPointerNearness = 0.8f, PointerNearness = 0.95f;

/// The game slows down earlier than in the other lessons, but less.
constexpr float ExtraLead = 0.6f, LowestSpeed = 0.3f;

/// Whoever misses the moment so many times running gets slower balls, then one that nearly stands still for some ten
/// seconds, and at last the next lesson.
constexpr int MissesUntilSlower = 2, MissesUntilStanding = 3, MissesUntilNextLesson = 4;
constexpr float LowestSpeedAfterMisses = 0.15f, StandingSpeed = 0.012f;

constexpr float TimingWordScale = 2, TimingHintFade = 0.25f;

/// The next lesson begins after this share of the time that the ball needs to reach the player, but not before so many
/// seconds.
constexpr float ExitTimeShare = 0.8f, ShortestExitTime = 0.5f;

const engine::LayoutClass<ShotTimingStep> shotTimingStepClass{"ShotTimingStep"};

}  // namespace

bool ShotTimingStep::IsStepChallangeMode() {
    return TutorialType() == ::TutorialType::SwipeTiming;
}

void ShotTimingStep::OnActivated() {
    _isDisplayingTutorialPointer = false;
    _useServeInterruption = false;
    _missesInRow = 0;
    _hasTried = false;
    DisplayPointerAtNormalizedTime = EarlyPointerNearness;
    BaseSwipeShotTutorialStep::OnActivated();
    WhileArmed += Court::CourtSwipeStart_E.Connect([this] { _hasTried = true; });
    WhileArmed += CharacterGameBehaviour::SetHitPoint_E.Connect([this](const SetHitPointEventArgs& aim) {
        _hasTried |= IsBottom(aim.ShotSourceCourtSide) && aim.Position;  // keys and gamepad swipe nothing
    });
    // After another lesson the coach serves already.
    if (!IsActivated() || CoachWall().IsAutoServeEnabled) return;

    CoachWall().Serve();
    CoachWall().IsAutoServeEnabled = true;
}

std::shared_ptr<MatchObjectives::BaseSwipeShotObjective> ShotTimingStep::CreateAndAddObjectives() {
    return FindObjective<MatchObjectives::PerfectSwipeShotObjective>();
}

void ShotTimingStep::SetTutorialStepStateForCharacters(bool) {
    CoachWall().TargetShotPointType = WallAI::TargetShotPointsType::MiddlePoints;
}

bool ShotTimingStep::IsInputTypeSituated(const CourtTouchingEventArgs& touch) const {
    return touch.Gesture == GestureType::Swipe ||
           touch.WorldPosition.z < Grid::ENV->CourtAreas().CourtCenterPoint->Position().z;
}

// The moment to swipe

bool ShotTimingStep::IsTooLate(const Ball& ball) {
    return Player().InputCommmander->CalcSwipeTiming(ball.TimeToReturnHit) == TimingState::Late;
}

float ShotTimingStep::CalcTimeScaleFactor(const Ball& ball) const {
    // Nobody waits for the rest of the way of a ball that has stood still.
    if (_missesInRow >= MissesUntilStanding && IsTooLate(ball)) return 0;
    return SwipeMoment::Nearness(ball, ExtraLead);
}

void ShotTimingStep::ApplyTimeScaling(float factor) {
    SetSpeed(SwipeMoment::SpeedAt(factor, _missesInRow < MissesUntilSlower     ? LowestSpeed
                                          : _missesInRow < MissesUntilStanding ? LowestSpeedAfterMisses
                                                                               : StandingSpeed));
}

void ShotTimingStep::DisplayTutorialPointer(const Ball& ball) {
    if (IsTooLate(ball)) return HideHand();
    if (std::exchange(_isDisplayingTutorialPointer, true)) return;

    Demonstrate([from = ball.BallReturnPosition, to = HitPoints[_pointIndex]] { ShowTimedSwipe(from, to); });
    _pointIndex = (_pointIndex + 1) % HitPoints.size();
    HideBottomHint();
}

void ShotTimingStep::ShowTimedSwipe(glm::vec3 ballPosition, glm::vec3 target) {
    TutorialPointer::Instance->SwipeToShot(ballPosition, target, /*isOnePointer*/ true);
    TutorialPointer::Instance->SetAssistantHintText(
        LessonText("tutorial.hint.swipetiming", "tutorial.hint.swipetiming.keyboard",
                   "tutorial.hint.swipetiming.gamepad", GamepadControls::TimedShot),
        /*displayPointer*/ !JoystickInputController::IsStickInHand(), /*reversePosition*/ false,
        /*forceUsePointerPosition*/ false);
}

// The rally

void ShotTimingStep::OnHitBall(const HitBallEventArgs& hit) {
    BaseSwipeShotTutorialStep::OnHitBall(hit);
    _isDisplayingTutorialPointer = false;
    if (IsBottom(hit.ShotFromSide)) {
        const glm::vec3 middle = engine::Flat(Grid::ENV->CourtAreas().BottomSideCenterPoint->Position());
        Player().Motion()->SetMovePoint({.Target = middle, .CycleState = CycleStates::Recover});
        OnTried(hit.HitInfo.ShotTiming);
    } else {
        _hasTried = false;
    }
    _swipeTimingView->DisplayTimingForShot(hit, TimingWordScale);
}

void ShotTimingStep::OnBallMissed(const Ball& ball) {
    BaseSwipeShotTutorialStep::OnBallMissed(ball);
    if (ball.HitInfo && IsTop(ball.HitInfo->ShotFromCourtSide)) OnTried(TimingState::None);
}

void ShotTimingStep::OnTried(TimingState timing) {
    const bool isPerfect = timing == TimingState::Perfect || timing == TimingState::PerfectServeSwipe;
    _missesInRow = isPerfect ? 0 : _missesInRow + 1;
    DisplayPointerAtNormalizedTime = isPerfect ? PointerNearness : EarlyPointerNearness;
    if (isPerfect) return;

    if (_missesInRow >= MissesUntilNextLesson && !IsStepChallangeMode()) return GiveUp();
    DisplayBottomHintTextForSwipetiming(timing);
}

void ShotTimingStep::DisplayBottomHintTextForSwipetiming(TimingState timing) const {
    const bool isEarly = timing == TimingState::Early || timing == TimingState::Good;
    const std::string text =
        _missesInRow == MissesUntilSlower     ? LocalizationManager::Text("tutorial.hint.swipetiming.slower")
        : _missesInRow == MissesUntilStanding ? LocalizationManager::Text("tutorial.hint.swipetiming.waits")
        : timing == TimingState::None && !_hasTried
            ? LessonText("tutorial.hint.swipetiming.none", "tutorial.hint.swipetiming.none.keyboard",
                         "tutorial.hint.swipetiming.none.gamepad", GamepadControls::TimedShot)
        : isEarly ? LessonText("tutorial.hint.swipetiming.early", "tutorial.hint.swipetiming.early.keyboard",
                               "tutorial.hint.swipetiming.early.gamepad", GamepadControls::TimedShot)
                  : LessonText("tutorial.hint.swipetiming.late", "tutorial.hint.swipetiming.late.keyboard",
                               "tutorial.hint.swipetiming.late.gamepad", GamepadControls::TimedShot);
    ShowBottomHint(text, /*keepWhenHit*/ true, /*hideOnInput*/ true, TimingHintFade);
}

// The end

void ShotTimingStep::LetBallsGo() {
    Coach().AutoAjustment->IsCancelAdjustmentUntilNewServe = true;
    if (!IsStepChallangeMode()) Player().AutoAjustment->IsCancelAdjustmentUntilNewServe = true;
}

void ShotTimingStep::OnObjectiveCompleted() {
    ShowCompleted(Objective());
    LetBallsGo();
    if (IsStepChallangeMode()) return ExitTutorial();

    const Ball* ball = Grid::BM->BallComponent();
    ExitStep(engine::Max(ball ? ExitTimeShare * ball->TimeToReturnHit : 0, ShortestExitTime));
}

void ShotTimingStep::ProceedToNextStep() {
    BaseSwipeShotTutorialStep::ProceedToNextStep();
    if (!IsStepChallangeMode()) StartLesson(TutorialStepId::MatchLob);
}

}  // namespace Tutorial::Match
