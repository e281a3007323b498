#include "data/catalogue/Requirements.h"

#include "core/text/LocalizationManager.h"
#include "data/profile/PlayerData.h"
#include "data/skills/UserParametrInfo.h"
#include "engine/base/Format.h"

namespace Data {

namespace {

bool IsMissing(std::int32_t requiredLevel, std::int32_t level) {
    return requiredLevel > 1 && level < requiredLevel;
}

}  // namespace

bool Requirements::Check(const PlayerData& playerData) const {
    if (IsMissing(LeagueLevel, playerData.LeagueLevel)) return false;
    if (IsMissing(PlayerLevel, playerData.PlayerCharacterParams.Level)) return false;
    return std::ranges::all_of(
        Skills, [&](const auto& skill) { return playerData.Skills.GetSkillValue(skill.Key) >= skill.Value; });
}

std::string Requirements::BuildRequirementsString(const PlayerData& playerData) const {
    std::string missing;
    const auto add = [&](const std::string& item) {
        if (!missing.empty()) missing += engine::Format(" {0} ", LocalizationManager::Text("requirements.and"));
        missing += item;
    };

    if (IsMissing(LeagueLevel, playerData.LeagueLevel)) {
        add(engine::Format("{0} {1}", LocalizationManager::Text("requirements.leaguelevel"), LeagueLevel));
    }
    if (IsMissing(PlayerLevel, playerData.PlayerCharacterParams.Level)) {
        add(engine::Format("{0} {1}", LocalizationManager::Text("requirements.playerlevel"), PlayerLevel));
    }
    for (const auto& [skill, level] : Skills) {
        if (playerData.Skills.GetSkillValue(skill) >= level) continue;
        add(engine::Format("{0} {1}%", UserParametrInfo::Of(skill).LocalizedName(), level));
    }
    return LocalizationManager::Text("requirements.requires") + " " + missing;
}

}  // namespace Data
