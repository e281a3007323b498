#include "profile/offers/SkillAdvice.h"

#include <algorithm>

#include "competition/league/LeagueController.h"
#include "core/session/Grid.h"
#include "data/profile/PlayerData.h"
#include "data/skills/UserParametrInfo.h"
#include "engine/storage/Prefs.h"
#include "match/referee/statistics/DefeatAdvice.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "profile/controller/PlayerController.h"

namespace Hints {

namespace {

constexpr std::string_view LastSkillPref = "coach.skill.last";
constexpr std::int32_t SureTiming = 70;  // percent of the strokes
constexpr std::int32_t ClearLead = 3;    // levels above the usual one

/// The best first. Beginners win most matches by speed. Whoever times well wins as many by power, and more points by
/// strokes of their own; mistimed strokes pay for it.
std::vector<SkillPointType> Choices(const MatchStatisticsData& match) {
    using enum SkillPointType;
    const MatchSideData& own = match.BottomPlayer;
    const DefeatReview review = DefeatReview::Of(match);
    const bool areServesLost = !review.Habits.empty() && review.Habits.front().Advice == DefeatAdvice::ServeSafely;
    const bool isTimingSure = own.Strokes > 0 && own.PerfectStrokes * 100 >= SureTiming * own.Strokes;

    std::vector<SkillPointType> choices{Speed, Power, Stamina, Precision, ServePrecision};
    if (isTimingSure) std::swap(choices[0], choices[1]);
    if (areServesLost) std::ranges::rotate(choices, choices.end() - 1);
    return choices;
}

bool CanLearn(const PlayerData& player, SkillPointType type, std::int32_t points) {
    const Data::UserParametrInfo& skill = Data::UserParametrInfo::Of(type);
    const std::int32_t level = player.Skills.GetSkillValue(type);
    return skill.IsUpgradable && skill.UnlockRequirements.Check(player) && level < skill.MaxUpgradeValue &&
           skill.GetUpgradePrice(level, level + 1) <= points;
}

/// How many levels the player is behind the league, with the equipment.
std::int32_t LagOf(const PlayerData& player, SkillPointType skill) {
    const std::int32_t own = player.FinalSkills.GetSkillValue(skill);
    return SkillAdvice::UsualLevel(skill).value_or(own) - own;
}

}  // namespace

std::optional<SkillPointType> SkillAdvice::After(const MatchStatisticsData& match, std::int32_t points) {
    const PlayerData& player = *Grid::PLC->PlayerData;
    for (const SkillPointType choice : Choices(match)) {
        if (!CanLearn(player, choice, points)) continue;

        engine::Prefs::SetString(LastSkillPref, engine::EnumName(choice));
        engine::Prefs::Save();
        return For(player, points);
    }
    return std::nullopt;
}

SkillPointType SkillAdvice::For(const PlayerData& player, std::int32_t points) {
    const auto chosen = engine::ParseEnum<SkillPointType>(engine::Prefs::GetString(LastSkillPref));
    if (!chosen || *chosen == SkillPointType::None) return SkillPointType::None;
    if (CanLearn(player, *chosen, points) && LagOf(player, *chosen) > -ClearLead) return *chosen;

    SkillPointType behind = SkillPointType::None;
    for (const Data::UserParametrInfo& skill : Data::UserParametrInfo::UserVisualParams()) {
        if (!CanLearn(player, skill.Type, points)) continue;
        if (behind == SkillPointType::None || LagOf(player, skill.Type) > LagOf(player, behind)) behind = skill.Type;
    }
    return behind;
}

std::optional<std::int32_t> SkillAdvice::UsualLevel(SkillPointType skill) {
    if (!Grid::LGU || !Grid::LGU->League) return std::nullopt;

    std::int32_t sum = 0, count = 0;
    for (const auto& player : Grid::LGU->League->LeaguePlayers) {
        if (!player->PlayerData || player->PlayerData->ID == Grid::PLC->PlayerData->ID) continue;
        sum += player->PlayerData->FinalSkills.GetSkillValue(skill);
        ++count;
    }
    return count == 0 ? std::nullopt : std::optional((sum + count / 2) / count);
}

}  // namespace Hints
