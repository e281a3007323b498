#include "engine/ui/animation/UiAnimator.h"

#include <cmath>

#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/graphics/Image.h"

namespace engine {

void UiAnimator::SetMotion(std::shared_ptr<const UiMotion> motion) {
    Exit();
    _motion = nullptr;
    _behaviours.clear();
    if (!motion) return;

    for (const UiMotion::State& state : motion->States) {
        auto& behaviours = _behaviours.emplace_back();
        for (const std::string& name : state.Behaviours) {
            if (!behaviours.emplace_back(UiStateBehaviour::Make(name)))
                throw LayoutError("there is no behaviour " + name);
        }
        for (const UiMotion::Track& track : state.Tracks) {
            if (!TargetOf(track)) throw LayoutError("the animator finds no " + track.Target);
        }
    }
    _motion = std::move(motion);
    if (IsActiveAndEnabled()) Enter(0);
}

float UiAnimator::GetFloat(std::string_view name) const {
    const auto found = _parameters.find(name);
    return found == _parameters.end() ? 0 : found->second;
}

std::string_view UiAnimator::StateName() const {
    return _state ? std::string_view(_motion->States[*_state].Name) : std::string_view();
}

float UiAnimator::NormalizedTime() const {
    if (!_state || _updates <= 1) return 0;
    const float length = _motion->States[*_state].Length;
    return length > 0 ? _seconds / length : 1 + _seconds;
}

void UiAnimator::OnEnable() {
    WhileEnabled += Engine::At(Phase::FrameAnimators).Connect(this, &UiAnimator::Update);
    if (_motion) Enter(0);
}

void UiAnimator::OnDisable() {
    Exit();
}

template <class Call> void UiAnimator::TellBehaviours(int state, Call call) {
    // A copy: a behaviour may change the motion.
    for (const auto& behaviour : std::vector(_behaviours[state])) Guarded([&] { call(*behaviour); });
}

void UiAnimator::Enter(int state) {
    _state = state;
    _seconds = 0;
    _updates = 0;
    Sample();
    TellBehaviours(state, [&](UiStateBehaviour& behaviour) {
        if (_state == state) behaviour.OnEnter(*this);
    });
}

void UiAnimator::Exit() {
    if (const std::optional<int> state = std::exchange(_state, std::nullopt)) {
        TellBehaviours(*state, [this](UiStateBehaviour& behaviour) { behaviour.OnExit(*this); });
    }
}

const UiMotion::Transition* UiAnimator::DueTransition() const {
    for (const UiMotion::Transition& transition : _motion->Transitions) {
        // Without a trigger, one from any state would start its own target anew in every frame.
        const bool leadsAway =
            transition.From ? transition.From == _state : transition.To != _state || !transition.Trigger.empty();
        const float value = GetFloat(transition.Parameter);
        if (leadsAway && (!transition.AtEnd || NormalizedTime() >= 1) &&
            (transition.Trigger.empty() || _triggers.contains(transition.Trigger)) &&
            value == transition.Equals.value_or(value) && value > transition.Above.value_or(-Infinity) &&
            value < transition.Below.value_or(Infinity)) {
            return &transition;
        }
    }
    return nullptr;
}

void UiAnimator::Update() {
    if (!_state) return;

    if (const UiMotion::Transition* transition = DueTransition()) {
        const int next = transition->To;
        const auto motion = _motion;
        _triggers.erase(transition->Trigger);
        Exit();
        // A behaviour may have hidden the object, or hidden it and shown it again.
        if (!_state && IsActiveAndEnabled() && _motion == motion) Enter(next);
        if (!_state) return;
    }

    const int state = *_state;
    const UiMotion::State& playing = _motion->States[state];
    const bool hasEnded = !playing.Loops && _seconds >= playing.Length && _updates > 0;
    if (_updates++ > 0) _seconds += Time().RealDelta();
    if (!hasEnded) Sample();
    TellBehaviours(state, [&](UiStateBehaviour& behaviour) {
        if (_state == state && _updates > 0) behaviour.OnUpdate(*this, NormalizedTime());
    });
}

void UiAnimator::Sample() {
    const UiMotion::State& state = _motion->States[*_state];
    const float seconds = state.Loops && state.Length > 0 ? std::fmod(_seconds, state.Length) : _seconds;
    for (const UiMotion::Track& track : state.Tracks) Apply(track, track.At(seconds));
}

SceneObject* UiAnimator::TargetOf(const UiMotion::Track& track) const {
    return track.Target.empty() ? &Object() : Object().FindBelow(track.Target);
}

void UiAnimator::Apply(const UiMotion::Track& track, const UiMotion::Key& key) {
    SceneObject* target = TargetOf(track);
    if (!target) return;

    RectTransform& rect = target->GetOrAdd<RectTransform>();
    switch (track.Property) {
        using enum UiProperty;
        case Position: rect.SetAnchoredPosition(key.Value); break;
        case Shift: rect.Shift = key.Value; break;
        case Scale: rect.Scale = key.Value; break;
        case Rotation: rect.Rotation = key.Value; break;
        case Size: rect.SetSizeDelta(key.Value); break;
        case Opacity: target->GetOrAdd<CanvasGroup>().Opacity = key.Value.x; break;
        case Value: this->Value = key.Value.x; break;
        case Color:
            if (auto* graphic = target->Get<Graphic>())
                graphic->SetColor(engine::Color{key.Value.r, key.Value.g, key.Value.b, key.Value.a});
            break;
        case Sprite:
            if (auto* image = target->Get<Image>()) image->SetSprite(key.Sprite);
            break;
    }
}

}  // namespace engine
