/*
 * State behaviours that steer their animator by writing a parameter or its speed when a state is
 * entered, updated or left. They keep little of their own: a speed to give back, a source of
 * chance, or a turn shared through a pointer.
 */
#include "match/character/animation/AnimatorStateBehaviours.h"

#include "engine/animation/Animator.h"
#include "match/character/animation/AnimationUtils.h"

using engine::Animator;
using engine::StateInfo;

namespace {

// Between the two limits the direction stays as it is, so the clip runs on to the other end before
// it turns.
constexpr float TurnBackFrom = 0.95f;
constexpr float TurnForwardBelow = 0.05f;

}  // namespace

void StateLooping::OnStateEnter(Animator& animator, const StateInfo&, int) {
    animator.SetFloat(AnimationUtils::LOOPING_DIRECTION_PARAMETR_HASH, 1);
}

void StateLooping::OnStateUpdate(Animator& animator, const StateInfo& state, int) {
    if (state.NormalizedTime >= TurnBackFrom) {
        animator.SetFloat(AnimationUtils::LOOPING_DIRECTION_PARAMETR_HASH, -1);
    } else if (state.NormalizedTime < TurnForwardBelow) {
        animator.SetFloat(AnimationUtils::LOOPING_DIRECTION_PARAMETR_HASH, 1);
    }
}

void SpeedController::OnStateEnter(Animator& animator, const StateInfo&, int) {
    _originalAnimatorSpeed = animator.Speed;
    animator.Speed = StateDefaultSpeed;
}

void SpeedController::OnStateUpdate(Animator& animator, const StateInfo&, int) {
    // Written again at each update, so a speed set by others lasts no longer than until the next
    // one.
    animator.Speed = StateDefaultSpeed;
}

void SpeedController::OnStateExit(Animator& animator, const StateInfo&, int) {
    animator.Speed = _originalAnimatorSpeed;
}

void StateMachineParameterSwitch::OnStateEnter(Animator& animator, const StateInfo&, int) {
    animator.SetBool(engine::NameIdOf(parameterName), bOnEnter);
}

void StateMachineParameterSwitch::OnStateExit(Animator& animator, const StateInfo&, int) {
    animator.SetBool(engine::NameIdOf(parameterName), bOnExit);
}

void RandomAnimationSelect::OnStateEnter(Animator& animator, const StateInfo&, int) {
    // The upper bound of Range is excluded: a MaxId of 3 draws from 0 to 3.
    animator.SetInt(engine::NameIdOf(IntParamName), _chance.Range(0, MaxId + 1));
}

void AnimationsInTurn::OnStateEnter(Animator& animator, const StateInfo&, int) {
    // Only the first entry draws. With a Count of 3 and a first draw of 2, the variants run 2, 0,
    // 1, 2; the counter itself keeps growing and the remainder wraps it.
    if (!*_turn) *_turn = engine::Random::Cosmetic.Range(0, Count);
    animator.SetInt(engine::NameIdOf(IntParamName), (**_turn)++ % Count);
}
