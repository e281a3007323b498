#include "ui/player/comparison/StatisticsRecord.h"

#include "data/profile/PlayerData.h"
#include "data/skills/UserParametrInfo.h"
#include "engine/base/Format.h"

namespace {

StatisticsRecord::Value LastPlaceOf(const PlayerData& player) {
    return player.LastLeagues.empty() ? std::nullopt : std::optional(player.LastLeagues.back().Place);
}

}  // namespace

bool StatisticsRecord::IsLeftBetter() const {
    const bool bySecond = LeftValueSecond && RightValueSecond;
    const Value left = bySecond ? LeftValueSecond : LeftValue, right = bySecond ? RightValueSecond : RightValue;
    return left && right && (IsInverted ? left <= right : left >= right);
}

bool StatisticsRecord::Differs() const {
    return LeftValueSecond != RightValueSecond ||
           (!LeftValueSecond && LeftValue && RightValue && LeftValue != RightValue);
}

std::string StatisticsRecord::DeltaText() const {
    if (!ShowDelta || !LeftValue || !RightValue || LeftValue == RightValue) return "";

    return engine::Format("{0}{1}", LeftValue > RightValue ? "+" : "", *LeftValue - *RightValue);
}

std::string StatisticsRecord::Text(Value value, Value second) const {
    if (!value) return "-";

    return second ? engine::Format("{0}({1})", *value, *second)
                  : engine::Format("{0}{1}", *value, IsPercent ? "%" : "");
}

std::vector<StatisticsRecord> StatisticsRecord::Summary(const PlayerData& player, const PlayerData& target) {
    // The server may not tell another player's unspent skill points, so that player's level is computed from the skills
    // alone.
    const CharacterParams &own = player.PlayerCharacterParams, &other = target.PlayerCharacterParams;
    return {{.NameKey = "statistics.compare.elo", .LeftValue = player.EloRating, .RightValue = target.EloRating},
            {.NameKey = "statistics.compare.winrate",
             .LeftValue = player.Statistics.WinRate(),
             .RightValue = target.Statistics.WinRate(),
             .IsPercent = true},
            {.NameKey = "statistics.compare.level",
             .LeftValue = own.Level,
             .RightValue = other.MasteryLevel,
             .LeftValueSecond = own.FinalMasteryLevel,
             .RightValueSecond = other.FinalMasteryLevel},
            {.NameKey = "statistics.compare.lastplace",
             .LeftValue = LastPlaceOf(player),
             .RightValue = LastPlaceOf(target),
             .IsInverted = true}};
}

std::vector<StatisticsRecord> StatisticsRecord::Statistics(const PlayerData& player, const PlayerData& target) {
    const Data::PlayerStatistics &own = player.Statistics, &other = target.Statistics;
    return {{.NameKey = "statistics.compare.league.avg.place",
             .LeftValue = player.AverageLeaguePosition(),
             .RightValue = target.AverageLeaguePosition(),
             .IsInverted = true},
            {.NameKey = "statistics.compare.rated.total",
             .LeftValue = own.RatedMatchesPlayed(),
             .RightValue = other.RatedMatchesPlayed()},
            {.NameKey = "statistics.compare.avg.netpoints",
             .LeftValue = own.NetPointsPercent(),
             .RightValue = other.NetPointsPercent(),
             .IsPercent = true},
            {.NameKey = "statistics.compare.avg.unforced",
             .LeftValue = own.UnforcedErrorsPercent(),
             .RightValue = other.UnforcedErrorsPercent(),
             .IsPercent = true,
             .IsInverted = true},
            {.NameKey = "statistics.compare.aces",
             .LeftValue = own.AcesPercent(),
             .RightValue = other.AcesPercent(),
             .IsPercent = true},
            {.NameKey = "statistics.compare.trainings.complete",
             .LeftValue = own.TrainingMatchesPlayed,
             .RightValue = other.TrainingMatchesPlayed}};
}

std::vector<StatisticsRecord> StatisticsRecord::Skills(const PlayerData& player, const PlayerData& target) {
    std::vector<StatisticsRecord> lines;
    for (const Data::UserParametrInfo& skill : Data::UserParametrInfo::UserVisualParams()) {
        if (!skill.IsUpgradable) continue;

        lines.push_back({.NameKey = skill.NameKey,
                         .LeftValue = player.FinalSkills.GetSkillValue(skill.Type),
                         .RightValue = target.FinalSkills.GetSkillValue(skill.Type),
                         .IsPercent = true,
                         .ShowDelta = true});
    }
    return lines;
}
