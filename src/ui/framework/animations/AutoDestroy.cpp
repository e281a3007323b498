#include "ui/framework/animations/AutoDestroy.h"

#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Clock.h"

void AutoDestroy::Init(float timeToDestroy, std::optional<glm::vec3> scaleAtDestroy) {
    TimeToDestroy = timeToDestroy;
    if (scaleAtDestroy) ScaleAtDestoy = scaleAtDestroy;
}

void AutoDestroy::OnStart() {
    _startScale = Transform().LocalScale();
    _startRealTime = engine::Time().Real();
}

void AutoDestroy::OnFrame() {
    const bool isOverInRealTime =
        UseTimescaleIndependentCoroutine && engine::Time().Real() - _startRealTime >= TimeToDestroy;
    if (TimeToDestroy <= 0 || _timer > TimeToDestroy || isOverInRealTime) {
        engine::Destroy(Object());
        return;
    }

    _timer += engine::Time().GameDelta();
    const float lived = engine::Clamp01(_timer / TimeToDestroy);
    if (ScaleAtDestoy) Transform().SetLocalScale(glm::mix(_startScale, *ScaleAtDestoy, lived));
    if (auto* renderer = Object().Get<engine::Renderer>(); renderer && ColorOverTime) {
        renderer->Material().SetColor(engine::Material::MainColor, ColorOverTime(lived));
    }
}
