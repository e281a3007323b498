#pragma once

#include <cstdint>

#include "data/skills/SkillPointType.h"

class RecordBinaryReader;
class RecordBinaryWriter;

namespace engine {
class Curve;
}

namespace Data {

/// A character's thirteen skills, each as the points put into it. UserParametrInfo explains points, values and
/// physical values. `ServeHeight` has only points.
struct PlayerSkills {
    std::int32_t Speed = 1;
    std::int32_t TurnSpeed = 1;
    std::int32_t Stamina = 1;
    std::int32_t Precision = 1;
    std::int32_t Spin = 1;
    std::int32_t Power = 1;
    std::int32_t ServePower = 1;
    std::int32_t ServePrecision = 1;
    std::int32_t BackhandPower = 1;
    std::int32_t LobShotSkill = 1;
    std::int32_t SmashShotSkill = 1;
    std::int32_t VolleySkill = 1;
    std::int32_t ServeHeight = 1;

    std::int32_t GetSkillPoints(SkillPointType skillId) const;
    void SetSkillPoints(SkillPointType skillId, std::int32_t points);

    std::int32_t GetSkillValue(SkillPointType skill) const;
    void SetSkillValue(SkillPointType skill, std::int32_t value);

    float GetPhysicalValue(SkillPointType skill) const;
    void SetPhysicalValue(SkillPointType skill, float physical);
    /// 0 at level 1 and 1 at the skill's highest level.
    float GetNormalValueFromDefault(SkillPointType skill) const;
    float GetNormalValueFromMin(SkillPointType skill) const;

    /// How far precision is ahead of power; below 0 the player hits harder than they can aim.
    float GetPrecisionPowerNormaDiff(float precisionModifier, const engine::Curve* powerRemap = nullptr) const;
    float GetServePrecisionServePowerNormalDiff(float precisionModifier,
                                                const engine::Curve* powerRemap = nullptr) const;

    /// Adds points to all thirteen, without limit.
    void IncAll(std::int32_t points);
    void IncAllWithCap(std::int32_t levels);
    void AddSkillValueWithCap(SkillPointType skill, std::int32_t levels);
    void SetDefaultParams();

    /// How many more points `a` holds than `b`, without `ServeHeight`.
    static std::int32_t GetSkillPointsDiff(const PlayerSkills& a, const PlayerSkills& b);

    PlayerSkills Clone() const { return *this; }
    void CopyTo(PlayerSkills& other) const { other = *this; }

    void Serialize(RecordBinaryWriter& writer) const;
    void Deserialize(RecordBinaryReader& reader);

    bool operator==(const PlayerSkills&) const = default;

    /// Other players' profiles come this way too: it keeps the sums of points from overflowing.
    void OnDeserialized();

    template <class V> static void Fields(V& v) {
        v("SPD", &PlayerSkills::Speed);
        v("TSPD", &PlayerSkills::TurnSpeed);
        v("STM", &PlayerSkills::Stamina);
        v("PRC", &PlayerSkills::Precision);
        v("TSPN", &PlayerSkills::Spin);
        v("PWR", &PlayerSkills::Power);
        v("SPWR", &PlayerSkills::ServePower);
        v("SPRC", &PlayerSkills::ServePrecision);
        v("BPWR", &PlayerSkills::BackhandPower);
        v("LOB", &PlayerSkills::LobShotSkill);
        v("SMS", &PlayerSkills::SmashShotSkill);
        v("VOL", &PlayerSkills::VolleySkill);
        v("SHGT", &PlayerSkills::ServeHeight);
    }
};

}  // namespace Data
