#include "ui/framework/blocking/AnimatedCircle.h"

#include "engine/scene/Clock.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/files/LayoutClass.h"

const engine::LayoutClass<AnimatedCircle> animatedCircleClass{"AnimatedCircle"};

void AnimatedCircle::OnFrame() {
    constexpr float stepsPerSecond = 60;
    constexpr float mostStepsInAFrame = 6;  // a frame of loading is so long that the size would become negative

    engine::RectTransform& rect = Rectangle();
    rect.Rotation.z = std::fmod(rect.Rotation.z - _spinSpeed * engine::Time().GameDelta(), 360.0f);

    const float steps = engine::Min(engine::Time().RealDelta() * stepsPerSecond, mostStepsInAFrame);
    rect.Scale += _scaleSpeed * (_isGrowing ? steps : -steps);
    if (engine::Max(rect.Scale.x, rect.Scale.y) > _scaleMax) _isGrowing = false;
    if (engine::Min(rect.Scale.x, rect.Scale.y) < _scaleMin) _isGrowing = true;
}
