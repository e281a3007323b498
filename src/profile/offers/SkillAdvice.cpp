#include "profile/offers/SkillAdvice.h"

#include <algorithm>

#include "core/session/Grid.h"
#include "data/profile/PlayerData.h"
#include "data/rules/Levels.h"
#include "data/skills/UserParametrInfo.h"
#include "engine/storage/Prefs.h"
#include "match/referee/statistics/DefeatAdvice.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "profile/controller/PlayerController.h"

namespace Hints {

namespace {

constexpr std::string_view LastSkillPref = "coach.skill.last";
constexpr float ClearLead = 1.4f;  // of the usual level

/// Those that win matches, the best first: speed, for whoever times well too.
constexpr SkillPointType Choices[] = {SkillPointType::Speed, SkillPointType::Stamina, SkillPointType::Power,
                                      SkillPointType::Precision, SkillPointType::ServePrecision};

/// What would have saved the most points.
SkillPointType MostMissed(const MatchStatisticsData& match) {
    const DefeatReview review = DefeatReview::Of(match);
    if (review.Habits.empty()) return Choices[0];
    switch (review.Habits.front().Advice) {
        case DefeatAdvice::SaveBreath: return SkillPointType::Stamina;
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

std::optional<SkillPointType> MissedInLastMatch() {
    return engine::ParseEnum<SkillPointType>(engine::Prefs::GetString(LastSkillPref));
}

/// The player's level in multiples of the usual one.
float ShareOfUsual(const PlayerData& player, SkillPointType skill) {
    return static_cast<float>(player.Skills.GetSkillValue(skill)) /
           static_cast<float>(SkillAdvice::UsualLevel(player, skill));
}

}  // namespace

std::optional<SkillPointType> SkillAdvice::After(const MatchStatisticsData& match, std::int32_t points) {
    engine::Prefs::SetString(LastSkillPref, engine::EnumName(MostMissed(match)));
    engine::Prefs::Save();
    const SkillPointType skill = For(*Grid::PLC->PlayerData, points);
    return skill == SkillPointType::None ? std::nullopt : std::optional(skill);
}

SkillPointType SkillAdvice::For(const PlayerData& player, std::int32_t points) {
    const SkillPointType first = MissedInLastMatch().value_or(SkillPointType::None);
    if (first == SkillPointType::None) return first;
    const bool canLearnFirst = CanLearn(player, first, points);
    if (canLearnFirst && ShareOfUsual(player, first) < ClearLead) return first;

    SkillPointType next = SkillPointType::None;
    for (const SkillPointType skill : Choices) {
        if (!CanLearn(player, skill, points)) continue;
        if (next == SkillPointType::None || ShareOfUsual(player, skill) < ShareOfUsual(player, next)) next = skill;
    }
    const bool isBehind = next != SkillPointType::None && ShareOfUsual(player, next) < 1;
    return canLearnFirst && !isBehind ? first : next;
}

bool SkillAdvice::IsForLastMatch(SkillPointType skill) {
    return MissedInLastMatch() == skill;
}

std::int32_t SkillAdvice::UsualLevel(const PlayerData& player, SkillPointType skill) {
    const auto skills = std::ranges::count_if(Data::UserParametrInfo::UserVisualParams(), [&](const auto& each) {
        return each.IsUpgradable && each.UnlockRequirements.Check(player);
    });
    const std::int32_t points = PlayerDataUtility::GetTotalSkillPoints(player) / static_cast<std::int32_t>(skills);
    const Data::UserParametrInfo& info = Data::UserParametrInfo::Of(skill);
    return std::min(info.PointsToValue(1 + points), info.MaxUpgradeValue);
}

}  // namespace Hints
