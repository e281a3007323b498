#include "match/character/animation/VisibleEffort.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "engine/animation/Animator.h"
#include "match/character/adjustment/AdjustmentParametrs.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/model/Character.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "match/referee/strike/CharacterGameBehaviour.h"

namespace {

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
    _character->Motion()->Animator().Shown().SetBreath(Breath());
}

engine::ShownPose::Breath VisibleEffort::Breath() const {
    using enum engine::ShownPose::Breath;
    if (!HasBreathingSpace() || !IsUnhurried(_character->AnimatedMovementSystem->CurrentMovementState())) return Easy;

    const float stamina = _character->GameBehaviour()->StaminaController().StaminaPercents();
    if (IsWaiting() && (stamina < SpentStamina || IsLingering())) return Gone;
    return stamina < TiredStamina ? Short : Easy;
}

/// From a character's own stroke until the other one's. Whoever has won the point is seen from near, with raised head.
bool VisibleEffort::HasBreathingSpace() const {
    const Judge& judge = *Grid::JDG;
    const bool isLesson = judge.IsMatchOfType(MatchTypes::Tutorial);
    if (isLesson || !judge.IsMatchPlaying() || judge.IsMatchEndTransition()) return false;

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
    if (hit.ShotFromSide != _character->CourtSide() || hit.IsServeHit || !plan) return;
    if (Grid::JDG->IsMatchOfType(MatchTypes::Tutorial)) return;

    const bool isFar = motion.PreviousMotion()->MotionParametrs.TotalDistance > FarRun;
    if (plan->TimeSpanType != AdjustmentTimeSpanTypes::Barely && !isFar) return;

    const float across = hit.StartPos.x - _character->RootTransform().Position().x;
    motion.Animator().Shown().Overreach(IsBottom(hit.ShotFromSide) == (across > 0) ? 1 : -1);
}
