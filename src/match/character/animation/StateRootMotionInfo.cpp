#include "match/character/animation/StateRootMotionInfo.h"

#include <cmath>

#include "engine/base/Exception.h"
#include "engine/base/Format.h"
#include "engine/math/Math.h"

StateInfo_DirectionalSpeed::StateInfo_DirectionalSpeed(std::string name, std::int32_t hash, std::int32_t quantazation,
                                                       std::vector<KeyValuePairOfSingleSingle> directionToSpeed)
    : Name(std::move(name)),
      NameHash(hash),
      MaxAcceleration(UsualMaxAcceleration),
      Quantazation(quantazation),
      DirectionToSpeed(std::move(directionToSpeed)) {}

float StateInfo_DirectionalSpeed::GetSpeedInDirectionInterpolated(float direction) const {
    const auto speedAt = [this](int entry) { return DirectionToSpeed.at(static_cast<std::size_t>(entry)).Value; };

    const float rest = std::fmod(direction, DirectionQuant());
    int entry = engine::ToInt((direction - rest) * static_cast<float>(Quantazation));
    if (entry < 0 || entry >= Quantazation) entry = 0;
    if (!(rest > 0)) return speedAt(entry);

    const int next = entry + 1 < Quantazation ? entry + 1 : 0;
    return engine::Lerp(speedAt(entry), speedAt(next), rest / DirectionQuant());
}

std::string StateInfo_DirectionalSpeed::ToString() const {
    std::string text = Name;
    for (const auto& [direction, speed] : DirectionToSpeed)
        text += engine::Format("\ndir: {0} speed: {1}", direction, speed);
    return text;
}

std::map<std::int32_t, StateInfo_DirectionalSpeed> StateInfo_DirectionalSpeed::ListToDictionary(
    std::span<const StateInfo_DirectionalSpeed> list) {
    std::map<std::int32_t, StateInfo_DirectionalSpeed> rows;
    for (const StateInfo_DirectionalSpeed& row : list) {
        if (!rows.emplace(row.NameHash, row).second) {
            throw engine::Exception(engine::Format("Two rows have the name hash {0}", row.NameHash));
        }
    }
    return rows;
}

StateInfo_DirectionalSpeed_Duration_ForBlendTrees::StateInfo_DirectionalSpeed_Duration_ForBlendTrees(
    std::string name, std::int32_t hash, std::int32_t quantazation, float key, float speed, glm::vec3 distance,
    float duration)
    : Name(std::move(name)),
      NameHash(hash),
      MaxAcceleration(StateInfo_DirectionalSpeed::UsualMaxAcceleration),
      Quantazation(quantazation),
      Distance(distance),
      Duration(duration),
      Key(key),
      Speed(speed) {}
