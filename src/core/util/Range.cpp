#include "core/util/Range.h"

#include "data/skills/UserParametrInfo.h"
#include "engine/base/Exception.h"
#include "engine/base/Format.h"
#include "engine/math/Math.h"

float Range::Map(float value, float min, float max, bool revert) const {
    const float offset = revert ? max - value : value - min;
    return Clamp(Min + offset / (max - min) * (Max - Min));
}

float Range::Map(float skillValue, SkillPointType skillType, bool revert) const {
    const auto& skill = Data::UserParametrInfo::Of(skillType);
    return Map(skillValue, skill.MinPhysicalValue, skill.MaxPhysicalValue, revert);
}

float Range::GetValueFromNormalazedValue(float t, bool invert) const {
    t = engine::Clamp01(t);
    return engine::LerpUnclamped(Min, Max, invert ? 1 - t : t);
}

float Range::MapValueNormalized(float value) const {
    if (value <= Min) return 0;
    if (value >= Max) return 1;
    return (value - Min) / (Max - Min);
}

float Range::GetRangeRelativeValue(float value, float sourceStart, float sourceEnd, float targetStart,
                                   float targetEnd) {
    return engine::LerpUnclamped(targetStart, targetEnd, engine::InverseLerp(sourceStart, sourceEnd, value));
}

void Range::ThrowEmpty(float min, float max) {
    throw engine::Exception(engine::Format("Minimum value of range greater then maximum. Min: {0} Max: {1}", min, max));
}
