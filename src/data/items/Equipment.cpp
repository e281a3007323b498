#include "data/items/Equipment.h"

#include <tuple>

#include "core/text/LocalizationManager.h"
#include "data/skills/UserParametrInfo.h"

namespace Data {

std::string Equipment::LocalizedName() const {
    return LocalizationManager::Text(NameKey);
}

const RacquetParamsInfo* Equipment::FindBonus(SkillPointType skill) const {
    const auto found = std::ranges::find(Params, skill, &RacquetParamsInfo::Skill);
    return found == Params.end() ? nullptr : &*found;
}

std::int32_t Equipment::GetParameterBonus(SkillPointType skill) const {
    const RacquetParamsInfo* bonus = FindBonus(skill);
    return bonus ? bonus->Value : 0;
}

std::int32_t Equipment::GetParameterBonusWithCap(SkillPointType skill, std::int32_t skillValue) const {
    const RacquetParamsInfo* bonus = FindBonus(skill);
    if (!bonus) return 0;

    const std::int32_t ceiling = std::min(bonus->MaxModificator, UserParametrInfo::Of(skill).MaxValue);
    return std::min(bonus->Value, std::max(0, ceiling - skillValue));
}

bool Equipment::CanBeBetterThan(const Equipment& other) const {
    const auto isHigher = [&](const RacquetParamsInfo& bonus) {
        return bonus.Value > other.GetParameterBonus(bonus.Skill);
    };
    return other.SkillCap < SkillCap || std::ranges::any_of(Params, isHigher);
}

int EquipmentComparer::Compare(const Equipment& a, const Equipment& b) {
    const auto rank = [](const Equipment& item) {
        return std::tie(item.UnlockRequirements.LeagueLevel, item.UnlockRequirements.PlayerLevel, item.Level);
    };
    if (rank(a) == rank(b)) return 0;
    return rank(a) < rank(b) ? -1 : 1;
}

}  // namespace Data
