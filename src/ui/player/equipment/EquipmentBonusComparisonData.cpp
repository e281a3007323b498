#include "ui/player/equipment/EquipmentBonusComparisonData.h"

#include <algorithm>

#include "data/profile/PlayerData.h"
#include "data/rules/Ownership.h"

namespace UI::Player {

void EquipmentBonusComparisonData::SetData(const PlayerData& playerData, const Data::RacketInfo& current,
                                           const Data::RacketInfo& compared) {
    const std::int32_t level = playerData.Skills.GetSkillValue(Skill->Type);
    const Data::EquipmentItemData* shoes = PlayerDataUtility::GetEquippedShoes(playerData);
    Compare(current, compared, level + (shoes ? shoes->GetParameterBonusWithCap(Skill->Type, level) : 0));
}

void EquipmentBonusComparisonData::SetData(const PlayerData& playerData, const Data::EquipmentItemData& current,
                                           const Data::EquipmentItemData& compared) {
    Compare(current, compared, playerData.Skills.GetSkillValue(Skill->Type));
}

void EquipmentBonusComparisonData::Compare(const Data::Equipment& current, const Data::Equipment& compared,
                                           std::int32_t level) {
    const SkillPointType skill = Skill->Type;
    CurrentBonus = current.GetParameterBonus(skill);
    EquipmentBonus = compared.GetParameterBonus(skill);
    CurrentFinalBonus = current.GetParameterBonusWithCap(skill, level);
    EquipmentFinalBonus = compared.GetParameterBonusWithCap(skill, level);

    const std::int32_t boundary = std::min({Skill->MaxUpgradeValue, current.SkillCap, compared.SkillCap});
    CurrentBoundaryBonus = current.GetParameterBonusWithCap(skill, boundary);
    EquipmentBoundaryBonus = compared.GetParameterBonusWithCap(skill, boundary);

    ShowDelta = &current != &compared && (CurrentBonus != 0 || EquipmentBonus != 0);
    Delta = EquipmentFinalBonus - CurrentFinalBonus;
    if (EquipmentBonus > 0) Delta = std::max(Delta, EquipmentBoundaryBonus - CurrentBoundaryBonus);
}

}  // namespace UI::Player
