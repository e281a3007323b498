#pragma once

#include "core/runtime/ObjectPool.h"

/// Turns from one tennis direction to another the shorter way, one physics step at a time. A motion takes one from
/// the pool, and its record gives it back.
class AngleBlender : public IPoolObject {
public:
    static ObjectPool<AngleBlender> Pool;

    float StartAngle = 0;
    float EndAngle = 0;
    float Duration = 0;  // seconds: a whole number of steps
    float FixedDeltaTime = 0;
    bool IsBlendComplete = false;

    /// Returns this blender.
    AngleBlender* Init(float startAngle, float endAngle, float duration, float fixedDeltaTime);

    /// Both start the turn anew.
    void SetDuration(float duration);
    void CalculateDeltaAngle();

    /// The direction of the next step; the end for ever once the blend is complete.
    float GetNextAngle();

    bool IsInited() const override { return _isInited; }
    void Reset() override { *this = {}; }

private:
    float _deltaAngle = 0;  // per step
    int _step = 0;          // the number of the next one
    int _stepCount = 0;
    bool _isInited = false;
};
