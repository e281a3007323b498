#include "profile/offers/SkillAdvice.h"

#include <algorithm>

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

/// The best first. Beginners win most matches by speed. Whoever times well wins as many by power, and more points by
/// strokes of their own; mistimed strokes pay for it.
std::vector<SkillPointType> Choices(const MatchStatisticsData& defeat) {
    using enum SkillPointType;
    const MatchSideData& own = defeat.BottomPlayer;
    const DefeatReview review = DefeatReview::Of(defeat);
    const bool areServesLost = !review.Habits.empty() && review.Habits.front().Advice == DefeatAdvice::ServeSafely;
    const bool isTimingSure = own.Strokes > 0 && own.PerfectStrokes * 100 >= SureTiming * own.Strokes;

    std::vector<SkillPointType> choices{Speed, Power, Stamina, Precision, ServePrecision};
    if (isTimingSure) std::swap(choices[0], choices[1]);
    if (areServesLost) std::ranges::rotate(choices, choices.end() - 1);
    return choices;
}

}  // namespace

std::optional<SkillPointType> SkillAdvice::After(const MatchStatisticsData& defeat, std::int32_t points) {
    const Data::PlayerSkills& skills = Grid::PLC->PlayerData->Skills;
    for (const SkillPointType choice : Choices(defeat)) {
        const Data::UserParametrInfo& skill = Data::UserParametrInfo::Of(choice);
        const std::int32_t level = skills.GetSkillValue(choice);
        if (level >= skill.MaxUpgradeValue || skill.GetUpgradePrice(level, level + 1) > points) continue;

        engine::Prefs::SetString(LastSkillPref, engine::EnumName(choice));
        engine::Prefs::Save();
        return choice;
    }
    return std::nullopt;
}

SkillPointType SkillAdvice::Last() {
    return engine::ParseEnum<SkillPointType>(engine::Prefs::GetString(LastSkillPref)).value_or(SkillPointType::None);
}

}  // namespace Hints
