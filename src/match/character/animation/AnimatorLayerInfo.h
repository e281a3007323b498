#pragma once

#include <string_view>

#include "engine/animation/StateInfo.h"

namespace engine {
class Animator;
}

/// A snapshot of one layer of a character's animator. The movement system takes it at the start of its step, and all
/// that follows in that step reads the snapshot, whatever has been crossfaded since.
class AnimatorLayerInfo {
public:
    bool IsInTransition = false;
    bool IsTransitionEnd = false;    // since the update before
    bool IsTransitionStart = false;  // since the update before

    /// Set by whoever fades during a fade; the first update outside a transition clears it.
    bool IsPreviousTransitionWasInterrupted = false;

    engine::StateInfo AnimatorStateInfo_Current;
    float StateTimeNormalized_Current = 0;  // 0 to 1

    // The state that is faded to. Outside a transition these stay as the last one left them.
    engine::StateInfo AnimatorStateInfo_Next;
    float StateTimeNormalized_Next = 0;
    engine::TransitionInfo AnimatorTransitionInfo;

    void Update(const engine::Animator& animator, int layerId);

    std::string_view CurrentStateName() const;
    std::string_view NextStateName() const;

    float CurrentAnimationPlaybackTime() const;
    float NextAnimationPlaybackTime() const;

    /// The normalised time of the next state during a transition, else of the current one.
    float StateTimeNormalized_Latest() const {
        return IsInTransition ? StateTimeNormalized_Next : StateTimeNormalized_Current;
    }

    /// The normalised time at which the current state is to start when it fades into itself.
    float GetSelfTransitionOffset(float transitionDuration) const;
};
