#include "presentation/indicators/GizmosAnimator.h"

#include "engine/math/Math.h"
#include "engine/scene/Clock.h"

void GizmosAnimator::RotateBy(glm::vec3 eulerRotation, float seconds) {
    if (!IsActiveAndEnabled()) return;

    const glm::quat from = Transform().Rotation();
    _turn = Turn{{seconds}, from, engine::Euler(eulerRotation) * from};
}

void GizmosAnimator::ScaleTo(glm::vec3 targetScale, float seconds, std::function<void()> onEnd) {
    if (!IsActiveAndEnabled()) return;

    TargetScale = targetScale;
    _growth = Growth{{seconds}, Transform().LocalScale(), std::move(onEnd)};
}

void GizmosAnimator::OnDisable() {
    _turn.reset();
    _growth.reset();
}

float GizmosAnimator::Progress::Advance() {
    return Share = engine::Min(Share + engine::Time().GameDelta() / Seconds, 1);
}

void GizmosAnimator::OnFrame() {
    if (_turn) {
        Transform().SetRotation(engine::Lerp(_turn->From, _turn->To, _turn->Time.Advance()));
        if (_turn->Time.Share == 1) _turn.reset();
    }
    if (!_growth) return;

    Transform().SetLocalScale(engine::Lerp(_growth->From, TargetScale, _growth->Time.Advance()));
    if (_growth->Time.Share < 1) return;

    const std::function<void()> onEnd = std::exchange(_growth, std::nullopt)->OnEnd;
    if (onEnd) onEnd();
}
