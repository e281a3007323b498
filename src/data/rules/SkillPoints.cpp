/*
 * Moves points between the wallet and the skills. SpendSkillPoints books one number in three
 * places: the skill, the spent count and the wallet. UpgradeSkill prices whole levels and passes
 * the price on to it. ResetSkills pays first, so a payment that throws leaves the skills and
 * points untouched.
 */
#include "data/rules/SkillPoints.h"

#include "data/catalogue/GameConfig.h"
#include "data/rules/Payment.h"

using namespace Data;

namespace PlayerDataUtility {

void SpendSkillPoints(PlayerData& playerData, SkillPointType skill, std::int32_t points) {
    playerData.Skills.SetSkillPoints(skill, playerData.Skills.GetSkillPoints(skill) + points);
    playerData.Currency.Stats.SkillPointsSpent += points;
    playerData.Currency.SkillPoints -= points;
}

std::int32_t UpgradeSkill(PlayerData& playerData, SkillPointType skill, std::int32_t levels) {
    const std::int32_t value = playerData.Skills.GetSkillValue(skill);
    const std::int32_t price = UserParametrInfo::Of(skill).GetUpgradePrice(value, value + levels);
    SpendSkillPoints(playerData, skill, price);
    return price;
}

std::int32_t ResetSkills(PlayerData& playerData, std::int64_t operationTimestamp) {
    Pay(playerData, GameConfig::ResetSkillsPrice, operationTimestamp);

    // Must be taken before Skills is overwritten, or the difference would be 0.
    const std::int32_t refund = PlayerSkills::GetSkillPointsDiff(playerData.Skills, GameConfig::DefaultSkills);
    playerData.Currency.SkillPoints += refund;
    playerData.Currency.Stats.SkillPointsSpent = 0;
    playerData.Skills = GameConfig::DefaultSkills;
    playerData.RecalculateSkills(/*clampOriginalSkills*/ true, /*useEquipment*/ true);
    return refund;
}

}  // namespace PlayerDataUtility
