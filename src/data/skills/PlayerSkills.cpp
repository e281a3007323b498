/*
 * Reads and changes the skills through one table of member pointers, so that look-up by type, bulk
 * changes and recordings share one order. Three scales build on each other: stored points, whole
 * values and physical values. Getters climb from points, setters go back down to them, and
 * UserParametrInfo converts at each step. Normal values come from physical ones, and the leads of
 * precision over power from normal ones.
 */
#include "data/skills/PlayerSkills.h"

#include "core/util/RecordBinaryReader.h"
#include "core/util/RecordBinaryWriter.h"
#include "data/skills/UserParametrInfo.h"
#include "engine/base/ArgumentException.h"
#include "engine/math/Curve.h"

namespace Data {

namespace {

using Member = std::int32_t PlayerSkills::*;

/// In the order of SkillPointType, which is also that of recordings.
constexpr Member Members[] = {&PlayerSkills::Speed,        &PlayerSkills::TurnSpeed,      &PlayerSkills::Stamina,
                              &PlayerSkills::Precision,    &PlayerSkills::Spin,           &PlayerSkills::Power,
                              &PlayerSkills::ServePower,   &PlayerSkills::ServePrecision, &PlayerSkills::BackhandPower,
                              &PlayerSkills::LobShotSkill, &PlayerSkills::SmashShotSkill, &PlayerSkills::VolleySkill,
                              &PlayerSkills::ServeHeight};

// Finds the member by position. None follows the thirteen skills, so its index 13 is refused; a
// negative number turns huge in the cast and is refused too.
Member MemberOf(SkillPointType skillId) {
    const auto index = static_cast<std::size_t>(skillId);
    if (index >= std::size(Members)) throw engine::ArgumentException("skillId", "Unknown skill");
    return Members[index];
}

/// The format of recordings has two places for each of these; the second is never read.
bool IsRecordedTwice(Member member) {
    return member == &PlayerSkills::Precision || member == &PlayerSkills::Spin;
}

// Takes power, reshaped by the curve if there is one, from precision. 0.6 against 0.5 gives 0.1; a
// curve that turns 0.5 into 0.8 makes it -0.2.
float Lead(float precision, float power, const engine::Curve* powerRemap) {
    return precision - (powerRemap ? powerRemap->Evaluate(power) : power);
}

}  // namespace

std::int32_t PlayerSkills::GetSkillPoints(SkillPointType skillId) const {
    return this->*MemberOf(skillId);
}

void PlayerSkills::SetSkillPoints(SkillPointType skillId, std::int32_t points) {
    this->*MemberOf(skillId) = points;
}

std::int32_t PlayerSkills::GetSkillValue(SkillPointType skill) const {
    return UserParametrInfo::Of(skill).PointsToValue(GetSkillPoints(skill));
}

void PlayerSkills::SetSkillValue(SkillPointType skill, std::int32_t value) {
    SetSkillPoints(skill, UserParametrInfo::Of(skill).ValueToPoints(value));
}

float PlayerSkills::GetPhysicalValue(SkillPointType skill) const {
    return UserParametrInfo::Of(skill).ConvertToPhysical(GetSkillValue(skill));
}

void PlayerSkills::SetPhysicalValue(SkillPointType skill, float physical) {
    // Passes through a whole value, so GetPhysicalValue can later return a slightly different
    // number than was set.
    SetSkillValue(skill, UserParametrInfo::Of(skill).ConvertToValue(physical));
}

float PlayerSkills::GetNormalValueFromDefault(SkillPointType skill) const {
    return UserParametrInfo::Of(skill).GetNormalValueFromDefault(GetPhysicalValue(skill));
}

float PlayerSkills::GetNormalValueFromMin(SkillPointType skill) const {
    return UserParametrInfo::Of(skill).GetNormalValueFromMinValue(GetPhysicalValue(skill));
}

float PlayerSkills::GetPrecisionPowerNormaDiff(float precisionModifier, const engine::Curve* powerRemap) const {
    // The modifier scales precision alone: 0.8 with a modifier of 0.5 against a power of 0.3
    // leaves 0.4 - 0.3 = 0.1.
    return Lead(GetNormalValueFromDefault(SkillPointType::Precision) * precisionModifier,
                GetNormalValueFromDefault(SkillPointType::Power), powerRemap);
}

float PlayerSkills::GetServePrecisionServePowerNormalDiff(float precisionModifier,
                                                          const engine::Curve* powerRemap) const {
    return Lead(GetNormalValueFromDefault(SkillPointType::ServePrecision) * precisionModifier,
                GetNormalValueFromDefault(SkillPointType::ServePower), powerRemap);
}

void PlayerSkills::IncAll(std::int32_t points) {
    for (const Member member : Members) this->*member += points;
}

void PlayerSkills::IncAllWithCap(std::int32_t levels) {
    // Counts in levels, where IncAll counts in points, and reaches only the skills in
    // UserVisualParams.
    for (const UserParametrInfo& skill : UserParametrInfo::UserVisualParams()) AddSkillValueWithCap(skill.Type, levels);
}

void PlayerSkills::AddSkillValueWithCap(SkillPointType skill, std::int32_t levels) {
    // Value 8 plus 5 levels with a MaxValue of 10 gives 10. Negative levels lower the skill, but
    // not below 1.
    SetSkillValue(skill, std::clamp(GetSkillValue(skill) + levels, 1, UserParametrInfo::Of(skill).MaxValue));
}

void PlayerSkills::SetDefaultParams() {
    using Skill = SkillPointType;
    // Physical values, not points. ServeHeight is left out and keeps the points it has.
    constexpr std::pair<Skill, float> defaults[] = {
        {Skill::Speed, 3},          {Skill::TurnSpeed, 1800}, {Skill::Stamina, 25},       {Skill::Precision, 2},
        {Skill::Spin, 0.5f},        {Skill::Power, 0.1f},     {Skill::ServePower, 27},    {Skill::ServePrecision, 1},
        {Skill::BackhandPower, 60}, {Skill::LobShotSkill, 1}, {Skill::SmashShotSkill, 1}, {Skill::VolleySkill, 1}};
    for (const auto& [skill, physical] : defaults) SetPhysicalValue(skill, physical);
}

std::int32_t PlayerSkills::GetSkillPointsDiff(const PlayerSkills& a, const PlayerSkills& b) {
    std::int32_t difference = 0;
    for (const UserParametrInfo& skill : UserParametrInfo::UserVisualParams()) {
        // Skills in which `a` holds fewer points count against the others: 5 more in one and 2
        // fewer in another give 3.
        difference += a.GetSkillPoints(skill.Type) - b.GetSkillPoints(skill.Type);
    }
    return difference;
}

void PlayerSkills::Serialize(RecordBinaryWriter& writer) const {
    // Thirteen skills fill fifteen places, because Precision and Spin are written twice.
    // Deserialize has to follow the same pattern.
    for (const Member member : Members) {
        writer.Write(this->*member);
        if (IsRecordedTwice(member)) writer.Write(this->*member);
    }
}

void PlayerSkills::Deserialize(RecordBinaryReader& reader) {
    for (const Member member : Members) {
        this->*member = reader.ReadInt32();
        // The number is thrown away but must be read, or the next skill would receive it and all
        // later ones would shift.
        if (IsRecordedTwice(member)) reader.ReadInt32();
    }
    // Called here directly, so that numbers from a recording are limited as well.
    OnDeserialized();
}

void PlayerSkills::OnDeserialized() {
    // Thirteen numbers of this size add up to 13 million, and the difference of two such sums to
    // 26 million, well within 32 bits. Negative numbers are limited the same way.
    constexpr std::int32_t FarBeyondAnySkill = 1'000'000;
    for (const Member member : Members)
        this->*member = std::clamp(this->*member, -FarBeyondAnySkill, FarBeyondAnySkill);
}

}  // namespace Data
