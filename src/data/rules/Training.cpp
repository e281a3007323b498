/*
 * Decides whether skills can be raised, and spends or refunds skill points. GetSkillPointsToSpend
 * asks CanUpgradeSkill about the visible skills until one passes. UpgradeSkill does not ask it, so
 * the caller has to.
 */
#include "data/rules/Training.h"

#include "data/catalogue/GameConfig.h"
#include "data/rules/Payment.h"

using namespace Data;

namespace PlayerDataUtility {

bool CanUpgradeSkill(const PlayerData& playerData, const UserParametrInfo& skill) {
    const std::int32_t value = playerData.Skills.GetSkillValue(skill.Type);
    // The order matters: the price is asked only below the ceiling, so never for a level above
    // MaxUpgradeValue.
    return skill.IsUpgradable && value < skill.MaxUpgradeValue && skill.UnlockRequirements.Check(playerData) &&
           playerData.Currency.SkillPoints >= skill.GetUpgradePrice(value, value + 1);
}

std::int32_t GetSkillPointsToSpend(const PlayerData& playerData) {
    const auto canUpgrade = [&](const UserParametrInfo& skill) { return CanUpgradeSkill(playerData, skill); };
    // Points that cannot buy a single step count as none: with 5 points, a cheapest step of 6
    // gives 0, while one of 4 gives all 5.
    return std::ranges::any_of(UserParametrInfo::UserVisualParams(), canUpgrade) ? playerData.Currency.SkillPoints : 0;
}

void SpendSkillPoints(PlayerData& playerData, SkillPointType skill, std::int32_t points) {
    playerData.Skills.SetSkillPoints(skill, playerData.Skills.GetSkillPoints(skill) + points);
    playerData.Currency.Stats.SkillPointsSpent += points;
    playerData.Currency.SkillPoints -= points;
}

std::int32_t UpgradeSkill(PlayerData& playerData, SkillPointType skill, std::int32_t levels) {
    const std::int32_t value = playerData.Skills.GetSkillValue(skill);
    // One price covers the whole span: 2 levels from value 4 cost the way from 4 to 6.
    const std::int32_t price = UserParametrInfo::Of(skill).GetUpgradePrice(value, value + levels);
    SpendSkillPoints(playerData, skill, price);
    return price;
}

std::int32_t ResetSkills(PlayerData& playerData, std::int64_t operationTimestamp) {
    Pay(playerData, GameConfig::ResetSkillsPrice, operationTimestamp);

    const std::int32_t refund = PlayerSkills::GetSkillPointsDiff(playerData.Skills, GameConfig::DefaultSkills);
    playerData.Currency.SkillPoints += refund;
    playerData.Currency.Stats.SkillPointsSpent = 0;
    playerData.Skills = GameConfig::DefaultSkills;
    playerData.RecalculateSkills(/*clampOriginalSkills*/ true, /*useEquipment*/ true);
    return refund;
}

}  // namespace PlayerDataUtility
