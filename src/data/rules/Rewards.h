#pragma once

#include "data/profile/PlayerData.h"

/// Crediting the player. Whoever credits skill points recalculates the level afterwards.
namespace PlayerDataUtility {

void AcceptReward(PlayerData& playerData, const Data::RewardData& reward);

bool IsDailyRewardAvailable(const PlayerData& playerData, std::int64_t timestamp);
/// Which of the seven rewards the player would get now.
std::int32_t GetNextDailyRewardLevel(const PlayerData& playerData, std::int64_t timestamp);
/// Also sets the free trainings to the day's two, however many were left.
void AcceptDailyReward(PlayerData& playerData, const Data::DailyRewardEntry& dailyReward, std::int64_t timestamp);

/// Remembers a completed offer until it is accepted; each transaction once.
void RegisterOfferWallReward(PlayerData& playerData, const Data::OfferWallReward& offer);
/// By value, because it is usually one of those that this removes.
void AcceptOfferWallReward(PlayerData& playerData, Data::OfferWallReward offer);

}  // namespace PlayerDataUtility
