#include "ui/framework/animations/TweenPosition.h"

#include "engine/scene/Clock.h"
#include "engine/ui/RectTransform.h"

namespace UI::Tweens {

float TweenBehaviour::Ease(float start, float end, float value, Easing easing) {
    const float v = engine::Clamp01(value);
    return start + (end - start) * (easing == Easing::EaseInQuad    ? v * v
                                    : easing == Easing::EaseOutQuad ? v * (2 - v)
                                                                    : v);
}

void TweenBehaviour::OnBegin(float duration, Easing easing) {
    _startTime = engine::Time().Real();
    _easing = easing;
    Duration = duration;
    duration > 0 ? SetEnabled(true) : Complete();
}

void TweenBehaviour::OnFrame() {
    const float progress = static_cast<float>(engine::Time().Real() - _startTime) / Duration;
    progress < 1 ? OnUpdate(Ease(0, 1, progress, _easing)) : Complete();
}

void TweenBehaviour::Complete() {
    OnComplete();
    SetEnabled(false);
}

TweenPosition& TweenPosition::MoveTo(engine::SceneObject& object, glm::vec3 target, float duration, Easing easing,
                                     bool useLocalSpace) {
    auto& tween = object.GetOrAdd<TweenPosition>();
    tween.Begin(target, duration, easing, useLocalSpace);
    return tween;
}

void TweenPosition::Begin(glm::vec3 target, float duration, Easing easing, bool useLocalSpace) {
    _useLocalSpace = useLocalSpace;
    _startPosition = Position();
    _targetPosition = target;
    OnBegin(duration, easing);
}

glm::vec3 TweenPosition::Position() const {
    if (const auto* rect = Object().Get<engine::RectTransform>())
        return {_useLocalSpace ? rect->LocalPosition() : rect->ToCanvas().Offset, 0};
    return _useLocalSpace ? Transform().LocalPosition() : Transform().Position();
}

void TweenPosition::SetPosition(glm::vec3 position) const {
    if (auto* rect = Object().Get<engine::RectTransform>()) {
        _useLocalSpace ? rect->SetLocalPosition(position) : rect->SetScreenPosition(position);
    } else {
        _useLocalSpace ? Transform().SetLocalPosition(position) : Transform().SetPosition(position);
    }
}

}  // namespace UI::Tweens
