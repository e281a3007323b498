/*
 * Moves a direction, given as a fraction of a full turn, to its end in equal steps, one for each
 * call of GetNextAngle after Init has set the step count.
 */
#include "match/character/animation/AngleBlender.h"

#include <cmath>

#include "engine/math/Math.h"

void AngleBlender::Init(float startAngle, float endAngle, float duration, float fixedDeltaTime) {
    StartAngle = startAngle;
    EndAngle = endAngle;
    FixedDeltaTime = fixedDeltaTime;
    SetDuration(duration);
}

void AngleBlender::SetDuration(float duration) {
    Duration = duration - std::fmod(duration, FixedDeltaTime);
    CalculateDeltaAngle();
}

void AngleBlender::CalculateDeltaAngle() {
    const float steps = Duration / FixedDeltaTime;
    _step = 1;
    _stepCount = engine::ToInt(steps);

    const float gap = std::abs(EndAngle - StartAngle);
    const float sign = EndAngle > StartAngle ? 1 : -1;
    // Beyond half a turn the other way round is shorter: from 0.9 to 0.1 the gap is 0.8, so the
    // blend goes forwards by 0.2 and wraps at 1.
    _deltaAngle = gap > 0.5f ? -sign * (1 - gap) / steps : sign * gap / steps;
}

float AngleBlender::GetNextAngle() {
    // A blend shorter than a step has no turn per step; it is over at once.
    if (_stepCount == 0) IsBlendComplete = true;
    if (IsBlendComplete) return EndAngle;

    float angle = StartAngle + _deltaAngle * static_cast<float>(_step++);
    if (angle < 0) angle += 1;
    if (angle > 1) angle -= 1;
    // The step count ends the blend even if rounding keeps the angle from matching.
    IsBlendComplete = engine::Approximately(angle, EndAngle) || _stepCount < _step;
    return angle;
}
