#include "profile/offers/SkillAdvice.h"

#include <algorithm>
#include <limits>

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
constexpr std::int32_t Stride = 5;  // levels that are learned in one go

/// The best first. Speed wins the most matches, for whoever times well too, and as many when stamina grows with it.
constexpr SkillPointType Choices[] = {SkillPointType::Speed, SkillPointType::Stamina, SkillPointType::Power,
                                      SkillPointType::Precision, SkillPointType::ServePrecision};

/// What would have saved the most points.
SkillPointType MostMissed(const MatchStatisticsData& match) {
    const DefeatReview review = DefeatReview::Of(match);
    if (review.Habits.empty()) return Choices[0];
    switch (review.Habits.front().Advice) {
        case DefeatAdvice::ServeSafely: return SkillPointType::ServePrecision;
        case DefeatAdvice::AimInside: return SkillPointType::Precision;
        default: return Choices[0];
    }
}

bool CanLearn(const PlayerData& player, SkillPointType type, std::int32_t points) {
    const Data::UserParametrInfo& skill = Data::UserParametrInfo::Of(type);
    const std::int32_t level = player.Skills.GetSkillValue(type);
    return skill.IsUpgradable && skill.UnlockRequirements.Check(player) && level < skill.MaxUpgradeValue &&
           skill.GetUpgradePrice(level, level + 1) <= points;
}

}  // namespace

std::optional<SkillPointType> SkillAdvice::After(const MatchStatisticsData& match, std::int32_t points) {
    engine::Prefs::SetString(LastSkillPref, engine::EnumName(MostMissed(match)));
    engine::Prefs::Save();
    const SkillPointType skill = For(*Grid::PLC->PlayerData, points);
    return skill == SkillPointType::None ? std::nullopt : std::optional(skill);
}

SkillPointType SkillAdvice::For(const PlayerData& player, std::int32_t points) {
    const auto first = engine::ParseEnum<SkillPointType>(engine::Prefs::GetString(LastSkillPref));
    if (!first || *first == SkillPointType::None) return SkillPointType::None;

    std::vector<SkillPointType> skills(std::begin(Choices), std::end(Choices));
    std::ranges::stable_partition(skills, [&](SkillPointType skill) { return skill == *first; });

    // The second is to have half the level of the first, the third a third, and so on.
    SkillPointType next = SkillPointType::None;
    std::int32_t least = std::numeric_limits<std::int32_t>::max();
    for (std::int32_t rank = 1; const SkillPointType skill : skills) {
        const std::int32_t progress = rank++ * (1 + player.Skills.GetSkillValue(skill) / Stride);
        if (progress >= least || !CanLearn(player, skill, points)) continue;
        least = progress;
        next = skill;
    }
    return next;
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
