#include "data/rules/Levels.h"

#include "data/skills/UserParametrInfo.h"

using namespace Data;

namespace PlayerDataUtility {

std::int32_t ExpPointsToLevel(std::int32_t points) {
    const auto next = std::ranges::upper_bound(LevelTable, std::max(points, 0));
    return static_cast<std::int32_t>(next - LevelTable.begin()) - 1;
}

std::int32_t ExpPointsForLevel(std::int32_t level) {
    return level > MaxLevel ? -1 : LevelTable[std::max(level, 0)];
}

std::int32_t GetTotalSkillPoints(const PlayerData& playerData) {
    std::int64_t total = playerData.Currency.SkillPoints;
    for (const UserParametrInfo& skill : UserParametrInfo::UserVisualParams()) {
        if (skill.IsUpgradable) total += playerData.Skills.GetSkillPoints(skill.Type) - 1;
    }
    return static_cast<std::int32_t>(std::clamp<std::int64_t>(total, -INT32_MAX / 2, INT32_MAX / 2));
}

RewardData AdjustXpReward(const PlayerData& playerData, RewardData reward, bool convert) {
    const std::int32_t room = TotalAvailableXp - GetTotalSkillPoints(playerData);
    const std::int32_t allowed = std::max(0, std::min(reward.SkillPoints, room));
    if (convert) reward.Coins += reward.SkillPoints - allowed;
    reward.SkillPoints = allowed;
    return reward;
}

void VerifyLevelUpStatistics(PlayerData& playerData, std::int64_t serverTime) {
    for (std::int32_t level = 1; level <= playerData.PlayerCharacterParams.Level; ++level) {
        if (FindLevelUpStatistics(playerData, level)) continue;

        const bool isFirst = level == 1;
        SetLevelUpStatistics(playerData, level, isFirst ? 0 : playerData.Statistics.MatchesPlayed(),
                             isFirst ? 0 : serverTime);
    }
}

const LevelUpStatistics* FindLevelUpStatistics(const PlayerData& playerData, std::int32_t level) {
    const auto& log = playerData.Hints.LevelUps;
    const auto found = std::ranges::find(log, level, &LevelUpStatistics::Level);
    return found == log.end() ? nullptr : &*found;
}

void SetLevelUpStatistics(PlayerData& playerData, std::int32_t level, std::int32_t matches, std::int64_t time) {
    auto& log = playerData.Hints.LevelUps;
    const auto found = std::ranges::find(log, level, &LevelUpStatistics::Level);
    (found == log.end() ? log.emplace_back() : *found) = {level, matches, time};
    playerData.Hints.IsDirty = true;
}

std::int32_t GetMatchesSinceLevelUp(const PlayerData& playerData, std::int32_t level) {
    const std::int32_t matches = playerData.Statistics.MatchesPlayed();
    if (level < 2) return matches;

    const LevelUpStatistics* entry = FindLevelUpStatistics(playerData, level);
    return entry ? matches - entry->Matches : -1;
}

std::int64_t GetTimeSinceLevelUp(const PlayerData& playerData, std::int32_t level, std::int64_t serverTime) {
    if (level < 1) return 0;

    const LevelUpStatistics* entry = FindLevelUpStatistics(playerData, level);
    return entry ? serverTime - entry->Time : -1;
}

}  // namespace PlayerDataUtility
