#pragma once

#include <array>

#include "data/profile/PlayerData.h"

/// A player's experience is all the skill points they ever earned, spent or not. The level follows from it.
namespace PlayerDataUtility {

/// The table goes on beyond the players' levels, for what equipment adds to their mastery.
inline constexpr std::int32_t MaxLevel = 100;
inline constexpr std::int32_t MaxPlayerLevel = 40;
/// What it costs to train every skill of UserParametrInfo fully, and therefore where the last level begins.
inline constexpr std::int32_t TotalAvailableXp = 7734;

/// The experience with which each level begins.
inline constexpr std::array<std::int32_t, MaxLevel + 1> LevelTable = [] {
    std::array<std::int32_t, MaxLevel + 1> table{};
    for (std::int32_t level = 0; level <= MaxLevel; ++level) table[level] = 5 * level * (level - 1);
    table[MaxPlayerLevel] = TotalAvailableXp;
    return table;
}();

std::int32_t ExpPointsToLevel(std::int32_t points);
/// The experience with which a level begins; -1 for a level beyond the table.
std::int32_t ExpPointsForLevel(std::int32_t level);

std::int32_t GetTotalSkillPoints(const PlayerData& playerData);

/// The reward without the skill points that the player has no use for; with `convert` they become coins.
Data::RewardData AdjustXpReward(const PlayerData& playerData, Data::RewardData reward, bool convert);

// The log of level-ups, by which offers are timed.

/// Enters the levels that were reached unrecorded as reached just now.
void VerifyLevelUpStatistics(PlayerData& playerData, std::int64_t serverTime);
const Data::LevelUpStatistics* FindLevelUpStatistics(const PlayerData& playerData, std::int32_t level);
void SetLevelUpStatistics(PlayerData& playerData, std::int32_t level, std::int32_t matches, std::int64_t time);
/// Matches and time since a level was reached; -1 for a level that is not in the log.
std::int32_t GetMatchesSinceLevelUp(const PlayerData& playerData, std::int32_t level);
std::int64_t GetTimeSinceLevelUp(const PlayerData& playerData, std::int32_t level, std::int64_t serverTime);

}  // namespace PlayerDataUtility
