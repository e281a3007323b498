#pragma once

#include "data/profile/PlayerData.h"
#include "data/skills/UserParametrInfo.h"

/// Putting skill points into skills, and taking them out again.
namespace PlayerDataUtility {

/// These two do not check whether the player has enough points: the caller does. Afterwards call
/// PlayerData::RecalculateSkills.
void SpendSkillPoints(PlayerData& playerData, SkillPointType skill, std::int32_t points);
/// Raises the skill by whole levels, and returns the points that this took.
std::int32_t UpgradeSkill(PlayerData& playerData, SkillPointType skill, std::int32_t levels);

/// Pays GameConfig::ResetSkillsPrice, gives every spent point back and returns how many those were.
/// Throws NotEnoughCurrencyException, and changes nothing then.
std::int32_t ResetSkills(PlayerData& playerData, std::int64_t operationTimestamp);

}  // namespace PlayerDataUtility
