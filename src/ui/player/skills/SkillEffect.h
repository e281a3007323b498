#pragma once

#include <string>

#include "data/skills/SkillPointType.h"

namespace Data {
struct PlayerSkills;
}

namespace UI::Player {

/// What a skill does on the court, in an amount that players know. It comes from the match's own formulas, for somebody
/// who is rested and whose timing is perfect.
namespace SkillEffect {

/// The ball's kilometres an hour, the width of the shot circle or the run to a ball in centimetres, or metres until
/// nobody can run any more, as the skill has it.
float AmountOf(SkillPointType skill, const Data::PlayerSkills& skills);

/// Gives "97.2 km/h", and if the skills will change what that brings: "99.6 km/h +2.4".
std::string Describe(SkillPointType skill, const Data::PlayerSkills& now, const Data::PlayerSkills& then);

/// What the player's points in that skill have brought since the career began: "+54 cm since your first day". Empty if
/// that cannot be seen yet.
std::string DescribeGain(SkillPointType skill);

/// What the player gets for all these points in that skill: "Speed: 2.2 m farther in 2 s". Empty if it cannot be seen.
std::string DescribeAfterSpending(SkillPointType skill, std::int32_t points);

}  // namespace SkillEffect
}  // namespace UI::Player
