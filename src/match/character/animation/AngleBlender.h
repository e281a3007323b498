#pragma once

/// Turns from one tennis direction to another the shorter way, one physics step at a time.
class AngleBlender {
public:
    float StartAngle = 0;
    float EndAngle = 0;
    float Duration = 0;  // seconds: a whole number of steps
    float FixedDeltaTime = 0;
    bool IsBlendComplete = false;

    void Init(float startAngle, float endAngle, float duration, float fixedDeltaTime);

    /// These two start the turn anew.
    void SetDuration(float duration);
    void CalculateDeltaAngle();

    /// The direction of the next step. Once the blend is complete it stays the end direction.
    float GetNextAngle();

private:
    float _deltaAngle = 0;  // per step
    int _step = 0;          // the number of the next one
    int _stepCount = 0;
};
