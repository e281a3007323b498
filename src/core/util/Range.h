#pragma once

enum class SkillPointType;

/// An interval that turns draws and skill values into physical quantities.
struct Range {
    float Min = 0;
    float Max = 0;
    float Value = 0;  // for the owner's use: nothing here reads it

    constexpr Range() = default;

    /// Throws unless `min` is below `max`.
    constexpr Range(float min, float max) : Min(min), Max(max) {
        if (!(min < max)) ThrowEmpty(min, max);
    }

    /// The place in this range that `value` has between `min` and `max`, clamped; `revert` counts from the other end.
    float Map(float value, float min, float max, bool revert = false) const;

    /// The same between the lowest and the highest physical value of a skill.
    float Map(float skillValue, SkillPointType skillType, bool revert = false) const;

    /// NaN passes.
    float Clamp(float value) const { return Max < value ? Max : value < Min ? Min : value; }

    /// From 0..1, clamped, into this range.
    float GetValueFromNormalazedValue(float t, bool invert = false) const;

    /// From this range, clamped, into 0..1.
    float MapValueNormalized(float value) const;

    /// From one interval, clamped, into another; either may run downwards. An empty source gives `targetStart`.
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
