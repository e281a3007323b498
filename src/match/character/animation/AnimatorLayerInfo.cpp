/*
 * Copies one animator layer into plain fields and derives the edges of a transition by comparing
 * the new flag with the one kept from the update before. The edges therefore hold for one update
 * only, and a transition that starts and ends between two updates leaves no trace.
 */
#include "match/character/animation/AnimatorLayerInfo.h"

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/math/Math.h"
#include "match/character/animation/AnimationExtentions.h"
#include "match/character/animation/AnimationUtils.h"

void AnimatorLayerInfo::Update(const engine::Animator& animator, int layerId) {
    AnimatorStateInfo_Current = animator.Current(layerId);
    StateTimeNormalized_Current = AnimationExtentions::GetAnimationStateFraction(AnimatorStateInfo_Current);

    const bool isInTransition = animator.InTransition(layerId);
    // Both edges need the old IsInTransition, so it is overwritten only after them.
    IsTransitionStart = isInTransition && !IsInTransition;
    IsTransitionEnd = !isInTransition && IsInTransition;
    IsInTransition = isInTransition;
    if (!isInTransition) {
        IsPreviousTransitionWasInterrupted = false;
        return;
    }

    AnimatorStateInfo_Next = animator.Next(layerId);
    StateTimeNormalized_Next = AnimationExtentions::GetAnimationStateFraction(AnimatorStateInfo_Next);
    AnimatorTransitionInfo = animator.Transition(layerId);
}

std::string_view AnimatorLayerInfo::CurrentStateName() const {
    return AnimationUtils::StateHashToStateName(AnimatorStateInfo_Current.Name);
}

std::string_view AnimatorLayerInfo::NextStateName() const {
    return AnimationUtils::StateHashToStateName(AnimatorStateInfo_Next.Name);
}

float AnimatorLayerInfo::CurrentAnimationPlaybackTime() const {
    return AnimationExtentions::GetAnimationStateTime(AnimatorStateInfo_Current);
}

float AnimatorLayerInfo::NextAnimationPlaybackTime() const {
    return AnimationExtentions::GetAnimationStateTime(AnimatorStateInfo_Next);
}

float AnimatorLayerInfo::GetSelfTransitionOffset(float transitionDuration) const {
    // Steps back by the length of the fade, as a share of the clip. At 0.75 in a clip of 2
    // seconds, a fade of 0.5 seconds gives 0.5. At 0.1 it gives -0.15, which the maximum turns
    // into 0.
    const float start = StateTimeNormalized_Current - transitionDuration / AnimatorStateInfo_Current.Length;
    return engine::Max(start - std::trunc(start), 0);
}
