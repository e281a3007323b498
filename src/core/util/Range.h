#pragma once

enum class SkillPointType;

/// An interval, with which random numbers and skills are turned into speeds, heights and so on.
struct Range {
    float Min = 0;
    float Max = 0;
    float Value = 0;  // for the owner of the range; nothing here reads it

    constexpr Range() = default;

    /// Throws if `min` is not below `max`.
    constexpr Range(float min, float max) : Min(min), Max(max) {
        if (!(min < max)) ThrowEmpty(min, max);
    }

    /// Moves `value` from the interval `min` to `max` to the same place in this range, and never outside it. With
    /// `revert` the direction is reversed.
    float Map(float value, float min, float max, bool revert = false) const;

    /// The same, with the lowest and the highest physical value of the skill as the interval.
    float Map(float skillValue, SkillPointType skillType, bool revert = false) const;

    /// Returns NaN for NaN.
    float Clamp(float value) const { return Max < value ? Max : value < Min ? Min : value; }

    /// Moves a value between 0 and 1 into this range.
    float GetValueFromNormalazedValue(float t, bool invert = false) const;

    /// Moves a value in this range to one between 0 and 1.
    float MapValueNormalized(float value) const;

    /// Moves a value from one interval to the same place in another, and never outside it. Each interval may go upwards
    /// or downwards. If the first one is empty, the result is `targetStart`.
    static float GetRangeRelativeValue(float value, float sourceStart, float sourceEnd, float targetStart,
                                       float targetEnd);

    template <class V> static void Fields(V& v) {
        v("Min", &Range::Min);
        v("Max", &Range::Max);
        v("Value", &Range::Value);
    }

private:
    [[noreturn]] static void ThrowEmpty(float min, float max);
};

struct ValueWithRange {
    float Value = 0;
    float Min = 0;
    float Max = 0;

    template <class V> static void Fields(V& v) {
        v("Value", &ValueWithRange::Value);
        v("Min", &ValueWithRange::Min);
        v("Max", &ValueWithRange::Max);
    }
};
