#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/animation/PlayingState.h"

namespace engine {

/// The base layer of an animator: the state that plays, the one it fades to, and their behaviours.
class StateMachine {
public:
    /// In the controller's first state. Parameters and animator must outlive this.
    StateMachine(std::shared_ptr<const ControllerAsset> controller, AnimatorParameters& parameters, Animator& animator);

    /// Shows in `Current` and `Next` at once, and starts to run with the next update.
    void CrossFade(const AnimatorState& state, float seconds, float offsetSeconds);
    void Play(const AnimatorState& state, float normalizedStart);

    /// Time and fade, behaviours, automatic transitions, curve parameters. Appends the clip events that are due.
    RootStep Update(float seconds, std::vector<const ClipEvent*>& dueEvents);
    Pose Evaluate() const;

    StateInfo Current() const { return _current.Playing.Info(); }
    std::optional<StateInfo> Next() const;
    bool InTransition() const { return _next.has_value(); }

    /// The weight of the state that is faded to; 0 outside a fade.
    float Fade() const;
    float FadeSeconds() const { return _next ? _fadeSeconds : 0; }

private:
    struct Slot {
        PlayingState Playing;
        bool IsEntered = false;
    };
    struct PendingExit {
        const AnimatorState* State;
        StateInfo Info;
    };
    using BehaviourCall = void (StateBehaviour::*)(Animator&, const StateInfo&, int);

    PlayingState Enter(const AnimatorState& state, bool isCut) const;
    void CutTo(const PlayingState& playing);
    void FadeTo(const PlayingState& playing, float seconds);
    void Leave(const Slot& slot);

    void CarryOutExits();
    void CarryOutEntries();
    RootStep Advance(float seconds);
    void UpdateBehaviours();
    void FinishFade();
    void TakeAutomaticTransition();
    void WriteCurveParameters();
    void Call(BehaviourCall call, const AnimatorState& state, const StateInfo& info);

    std::shared_ptr<const ControllerAsset> _controller;
    AnimatorParameters& _parameters;
    Animator& _animator;
    std::vector<std::vector<std::unique_ptr<StateBehaviour>>> _behaviours;  // by the index of their state
    std::vector<AnimatorParameter> _curveParameters;

    Slot _current;
    std::optional<Slot> _next;
    float _fadeSeconds = 0;
    float _fadeElapsed = 0;
    bool _hasCurves = false;            // else all curve parameters are at their defaults
    std::optional<Pose> _frozenSource;  // what an interrupted fade showed; it stands in for the current state
    std::vector<PendingExit> _pendingExits;
};

}  // namespace engine
