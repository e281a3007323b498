/*
 * Plays one state or fades between two, and tells their behaviours about it. Requests only
 * rearrange the slots and queue exits; the next `Update` calls the exits, then the entries, and
 * only then moves time on. The fade's weight follows from the elapsed time and is shared by the
 * pose, the root's way and the curve parameters. When a running fade is interrupted, its mixture
 * is frozen as a pose and takes the place of the state that fades out.
 */
#include "engine/animation/StateMachine.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/animation/Animator.h"
#include "engine/base/Exception.h"
#include "engine/math/Math.h"

namespace engine {
namespace {

/// Ten steps of 0.02 s add up to a hair less than 0.2 s; the fade is over all the same.
constexpr float FadeTolerance = 1e-5f;

const AnimatorState& StartState(const ControllerAsset& controller) {
    if (controller.States().empty()) throw Exception("An animator controller needs at least one state");
    return controller.States().front();
}

}  // namespace

// `_current` is built from the member, since the argument has been moved from by then. This needs
// `_controller` to stay declared before `_current`.
StateMachine::StateMachine(std::shared_ptr<const ControllerAsset> controller, AnimatorParameters& parameters,
                           Animator& animator)
    : _controller(std::move(controller)),
      _parameters(parameters),
      _animator(animator),
      _current{PlayingState(StartState(*_controller), parameters)} {
    // One list for each state, even an empty one, so that a state's index in the controller also
    // finds its behaviours.
    for (const AnimatorState& state : _controller->States()) {
        auto& behaviours = _behaviours.emplace_back();
        for (const auto& make : state.Behaviours) behaviours.push_back(make());
    }
    std::ranges::copy_if(_controller->Parameters, std::back_inserter(_curveParameters), &AnimatorParameter::IsCurve);
    _pendingExits.reserve(2);  // no more states are ever entered at a time
}

void StateMachine::CrossFade(const AnimatorState& state, float seconds, float offsetSeconds) {
    // Written this way round, a NaN counts as a cut too.
    const bool isCut = !(seconds > 0);
    PlayingState playing = Enter(state, isCut);
    // From seconds to a share of the clip: 0.5 s at speed 2 in a clip of 2 s starts at 0.5.
    playing.StartAt(offsetSeconds * state.Speed / playing.Info().Length);
    isCut ? CutTo(playing) : FadeTo(playing, seconds);
}

void StateMachine::Play(const AnimatorState& state, float normalizedStart) {
    PlayingState playing(state, _parameters);
    playing.StartAt(normalizedStart);
    CutTo(playing);
}

/// A cut to the state that is fading in finishes that fade, so it keeps that state's mixture: the parameters may
/// already be those of the state that the caller asks for next.
PlayingState StateMachine::Enter(const AnimatorState& state, bool isCut) const {
    if (isCut && _next && &_next->Playing.State() == &state) return _next->Playing;
    return {state, _parameters};
}

void StateMachine::CutTo(const PlayingState& playing) {
    Leave(_current);
    if (_next) Leave(*_next);
    // The new slot is not entered yet, so even a state that was already fading in gets an exit and
    // then a fresh entry.
    _current = {playing};
    _next.reset();
    _frozenSource.reset();
}

void StateMachine::FadeTo(const PlayingState& playing, float seconds) {
    // The mixture has to be taken before the slots and the elapsed time change. A fade that has
    // not advanced still has weight 0, so its target is dropped without a trace in the pose, and
    // an older frozen pose stays in use.
    if (_next && _fadeElapsed > 0) {
        _frozenSource = Evaluate();
        Leave(_current);
        _current = *_next;
    } else if (_next) {
        Leave(*_next);
    }
    _next = Slot{playing};
    _fadeSeconds = seconds;
    _fadeElapsed = 0;
}

void StateMachine::Leave(const Slot& slot) {
    // A state that was replaced before its entry was called gets no exit either. The info is
    // copied now, because the slot is about to be overwritten.
    if (slot.IsEntered) _pendingExits.push_back({&slot.Playing.State(), slot.Playing.Info()});
}

RootStep StateMachine::Update(float seconds, std::vector<const ClipEvent*>& dueEvents) {
    CarryOutExits();
    CarryOutEntries();

    // A negative animator speed halts the states instead of running them backwards.
    const RootStep step = Advance(Max(seconds * _animator.Speed, 0));
    if (seconds > 0) {
        (_next ? *_next : _current).Playing.CollectEvents(dueEvents);
        UpdateBehaviours();
        // The fade is finished first, so an automatic transition of the new state can start in the
        // same update.
        if (_next && Fade() >= 1) FinishFade();
        if (!_next) TakeAutomaticTransition();
    }
    WriteCurveParameters();
    return step;
}

void StateMachine::CarryOutExits() {
    while (!_pendingExits.empty()) {
        // Copied and removed before the call, so the loop stays valid and also serves exits that
        // are queued while a behaviour runs.
        const PendingExit exit = _pendingExits.front();
        _pendingExits.erase(_pendingExits.begin());
        Call(&StateBehaviour::OnStateExit, *exit.State, exit.Info);
    }
}

void StateMachine::CarryOutEntries() {
    const auto enter = [this](Slot& slot) {
        // The flag is set before the call, so the entry cannot be called twice for one slot.
        if (!std::exchange(slot.IsEntered, true)) {
            Call(&StateBehaviour::OnStateEnter, slot.Playing.State(), slot.Playing.Info());
        }
    };
    enter(_current);
    if (_next) enter(*_next);
}

RootStep StateMachine::Advance(float seconds) {
    if (!_next) {
        _current.Playing.Steer(_parameters, seconds);
        return _current.Playing.Advance(_parameters, seconds);
    }

    // A state that was entered and left between two updates is steered once, by what a recording has of that step.
    if (!_current.Playing.HasAdvanced()) _current.Playing.Steer(_parameters, seconds);

    _fadeElapsed += seconds;
    _next->Playing.Steer(_parameters, seconds);
    // The frozen pose does not move the root, so the way grows from nothing with the fade.
    const RootStep from = _frozenSource ? RootStep{} : _current.Playing.Advance(_parameters, seconds);
    const RootStep to = _next->Playing.Advance(_parameters, seconds);

    // Yaw is not weighted: a turn is complete however it was faded.
    return {LerpUnclamped(from.Way, to.Way, Fade()), from.Yaw + to.Yaw};
}

void StateMachine::UpdateBehaviours() {
    const auto update = [this](const Slot& slot) {
        if (slot.IsEntered) Call(&StateBehaviour::OnStateUpdate, slot.Playing.State(), slot.Playing.Info());
    };
    update(_current);
    if (_next) update(*_next);
}

void StateMachine::FinishFade() {
    Leave(_current);
    // The slot is copied with its entered flag, so the state is not entered a second time.
    _current = *_next;
    _next.reset();
    _frozenSource.reset();
    CarryOutExits();
}

void StateMachine::TakeAutomaticTransition() {
    for (const AutomaticTransition& transition : _current.Playing.State().Transitions) {
        // Time and trigger must both be met if both are given; with neither, the transition is
        // taken at once. The first that fits wins.
        if (transition.AtNormalizedTime && !_current.Playing.HasReached(*transition.AtNormalizedTime)) continue;
        if (transition.Trigger && _parameters.Get(*transition.Trigger) == 0) continue;

        const AnimatorState* target = _controller->Find(transition.Target);
        if (!target) continue;

        // Used up only now that the target is known to exist; otherwise the trigger stays set for
        // a later transition.
        if (transition.Trigger) _parameters.Set(*transition.Trigger, 0);
        return CrossFade(*target, transition.FadeSeconds, 0);
    }
}

/// Only states that have the curve count. Else the state that fades out would pull a swing's speed curve to 0, and
/// the swing, which that curve drives, would never start.
void StateMachine::WriteCurveParameters() {
    const bool hasFrom = !_frozenSource && _current.Playing.HasCurves();
    const bool hasTo = _next && _next->Playing.HasCurves();
    // Goes on once after the last curve has ended, and that pass puts the parameters back to their
    // defaults.
    if (!std::exchange(_hasCurves, hasFrom || hasTo) && !_hasCurves) return;

    for (const AnimatorParameter& parameter : _curveParameters) {
        const std::optional<float> from = hasFrom ? _current.Playing.CurveValue(parameter.Name) : std::nullopt;
        const std::optional<float> to = hasTo ? _next->Playing.CurveValue(parameter.Name) : std::nullopt;
        const float value = from && to ? Lerp(*from, *to, Fade()) : from.value_or(to.value_or(parameter.Default));
        _parameters.Set(parameter.Name, value);
    }
}

void StateMachine::Call(BehaviourCall call, const AnimatorState& state, const StateInfo& info) {
    // The state must be the controller's own element, not a copy, or the distance between the
    // pointers means nothing.
    const auto index = static_cast<std::size_t>(&state - _controller->States().data());
    for (const auto& behaviour : _behaviours[index]) {
        Guarded([&] { (behaviour.get()->*call)(_animator, info, BaseLayer); });
    }
}

Pose StateMachine::Evaluate() const {
    const float fade = Fade();
    PoseMixer mixer;
    if (_frozenSource) {
        mixer.Add(*_frozenSource, 1 - fade);
    } else {
        _current.Playing.AddTo(mixer, 1 - fade);
    }
    if (_next) _next->Playing.AddTo(mixer, fade);
    return mixer.Mixture();
}

std::optional<StateInfo> StateMachine::Next() const {
    return _next ? std::optional(_next->Playing.Info()) : std::nullopt;
}

float StateMachine::Fade() const {
    // A new fade weighs 0 until time has passed, however short it is.
    if (!_next || !(_fadeElapsed > 0)) return 0;
    return _fadeElapsed + FadeTolerance >= _fadeSeconds ? 1 : _fadeElapsed / _fadeSeconds;
}

}  // namespace engine
