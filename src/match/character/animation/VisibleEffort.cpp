#include "match/character/animation/VisibleEffort.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "engine/animation/Animator.h"
#include "engine/scene/Clock.h"
#include "match/character/adjustment/AdjustmentParametrs.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/animation/AnimatorControllers.h"
#include "match/character/animation/MotionData.h"
#include "match/character/model/Character.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/input/gestures/Court.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "match/referee/strike/CharacterGameBehaviour.h"

namespace {

/// Before the contact. Until then the racket goes back, whatever the stroke.
constexpr float ForwardSwingSeconds = 0.18f;
/// After the ball: who asks for a stroke later than this sees none.
constexpr float LatestSwingSeconds = 0.15f;

/// Whether a body has time to be tired in it: no swing, no sprint and no gesture.
bool IsUnhurried(MovementState state) {
    using enum MovementState;
    switch (state) {
        case Ready:
        case Stop:
        case CrossStep:
        case CrossStep2:
        case Shuffle:
        case ShuffleWide:
        case Adjust:
        case Walk:
        case WalkBackwards:
        case FreeTurnInMotion:
        case FreeRelaxedTurn: return true;
        default: return false;
    }
}

}  // namespace

void VisibleEffort::Update() const {
    engine::ShownPose& shown = _character->Motion()->Animator().Shown();
    shown.SetBreath(Breath());
    if (const float side = SideOfLunge()) shown.Lunge(side);
    WaitForStroke();
}

/// Who gives no stroke shall not see one that misses.
void VisibleEffort::WaitForStroke() const {
    if (!engine::ShownPose::IsNeeded()) return;

    const Ball* ball = Grid::BM->BallComponent();
    const AnimatedMovementSystem& motion = *_character->AnimatedMovementSystem;
    if (!ball || !ball->HitInfo || !motion.IsShotAnimationPlayed()) return;

    engine::Animator& animator = motion.Animator();
    const bool isComing = ball->HitInfo->ShotFromCourtSide != _character->CourtSide();
    if (IsStrokeGiven()) {
        const bool isGone = isComing && ball->TimeToReturnHit < -LatestSwingSeconds;
        if (!isGone) animator.Shown().Swing().GoOn(ball->TimeToReturnHit);
        return;
    }

    const MovementState swing = motion.CurrentMovementState();
    const std::optional<MotionData::Stroke> stroke = AnimatorControllers::Motions().StrokeOf(swing);
    const engine::StateInfo state = animator.InTransition() ? animator.Next() : animator.Current();
    if (!stroke || !isComing || state.Name != AnimationUtils::MovementStateToStateHash(swing)) return;

    const float toContact = (stroke->NormalizedContact - state.NormalizedTime) * state.Length / state.Speed;
    if (toContact < ForwardSwingSeconds) animator.Shown().Swing().KeepBack(ball->Position());
}

/// A swipe that is still drawn becomes the stroke when the ball is there. Agents are never late.
bool VisibleEffort::IsStrokeGiven() const {
    const bool isSwiping = Court::Instance && Court::Instance->GetCurrentUnusedSwipe();
    return isSwiping || _character->GameBehaviour()->HasExecutedOrNextHitPoint() ||
           _character->CommanderType() != CommanderTypes::Human;
}

/// Of a ball that is only just reached, when the body has to throw itself there; else 0.
float VisibleEffort::SideOfLunge() const {
    const Ball* ball = Grid::BM->BallComponent();
    const bool isComing = ball && ball->HitInfo && ball->HitInfo->ShotFromCourtSide != _character->CourtSide();
    const CharacterMotion::Plan plan = isComing ? ball->AdjustmentParameters : nullptr;
    if (!plan || plan->TimeSpanType != AdjustmentTimeSpanTypes::Barely || IsLesson() || !IsStrokeGiven()) return 0;
    if (!AnimationUtils::IsShotMovement(_character->AnimatedMovementSystem->CurrentMovementState())) return 0;

    const float early = ball->TimeToReturnHit - engine::ShownPose::LungeSeconds;
    return early > 0 || early <= -engine::Clock::Step ? 0 : SideOf(ball->BallReturnPosition);
}

/// 1 to the body's right, -1 to its left.
float VisibleEffort::SideOf(glm::vec3 place) const {
    const float across = place.x - _character->RootTransform().Position().x;
    return IsBottom(_character->CourtSide()) == (across > 0) ? 1 : -1;
}

engine::ShownPose::Breath VisibleEffort::Breath() const {
    using enum engine::ShownPose::Breath;
    if (!HasBreathingSpace() || !IsUnhurried(_character->AnimatedMovementSystem->CurrentMovementState())) return Easy;

    const float stamina = _character->GameBehaviour()->StaminaController().StaminaPercents();
    if (IsWaiting() && (stamina < SpentStamina || IsLingering())) return Gone;
    return stamina < TiredStamina ? Short : Easy;
}

bool VisibleEffort::IsLesson() {
    return Grid::JDG->IsMatchOfType(MatchTypes::Tutorial);
}

/// From a character's own stroke until the other one's. Whoever has won the point is seen from near, with raised head.
bool VisibleEffort::HasBreathingSpace() const {
    const Judge& judge = *Grid::JDG;
    if (IsLesson() || !judge.IsMatchPlaying() || judge.IsMatchEndTransition()) return false;

    const GameStates state = _character->GameBehaviour()->GameState();
    if (state == GameStates::NotInGame) return judge.MatchStatistics()->LastGoalSide != _character->CourtSide();
    return state == GameStates::RecoveryMovement || state == GameStates::PrepareReceiveServe;
}

bool VisibleEffort::IsWaiting() const {
    const AnimatedMovementSystem& motion = *_character->AnimatedMovementSystem;
    return motion.CurrentMovementState() == MovementState::Ready && !motion.CurrentMotion();
}

/// Whoever plays against an agent that stays out wide after its stroke shall see it.
bool VisibleEffort::IsLingering() const {
    constexpr float OutWide = 2;  // metres from the court's axis
    return _character->CommanderType() == CommanderTypes::PluginAI &&
           _character->GameBehaviour()->GameState() == GameStates::RecoveryMovement &&
           AutoAdjustmentUtils::CalcDistanceToCourtCenterAxis(_character->RootTransform().Position()) > OutWide;
}

void VisibleEffort::OnHitBall(const HitBallEventArgs& hit) const {
    const AnimatedMovementSystem& motion = *_character->AnimatedMovementSystem;
    const CharacterMotion::Plan plan = motion.GetPreviousAdjustmentParametrs();
    if (hit.ShotFromSide != _character->CourtSide() || hit.IsServeHit || !plan || IsLesson()) return;

    const bool isFar = motion.PreviousMotion()->MotionParametrs.TotalDistance > FarRun;
    if (isFar && plan->TimeSpanType != AdjustmentTimeSpanTypes::Barely)
        motion.Animator().Shown().Overreach(SideOf(hit.StartPos));
}
