#include "data/rules/Rewards.h"

#include "data/catalogue/GameConfig.h"

using namespace Data;

namespace PlayerDataUtility {

void AcceptReward(PlayerData& playerData, const RewardData& reward) {
    playerData.Currency.GoldCoins += reward.Coins;
    playerData.Currency.PremiumCoins += reward.PremiumCoins;
    playerData.Currency.SkillPoints += reward.SkillPoints;
}

bool IsDailyRewardAvailable(const PlayerData& playerData, std::int64_t timestamp) {
    const DailyBonusState& bonus = playerData.Currency.DailyBonus;
    return timestamp >= bonus.NextTimestamp ||
           (bonus.DebugNextTimestamp != -1 && timestamp >= bonus.DebugNextTimestamp);
}

std::int32_t GetNextDailyRewardLevel(const PlayerData& playerData, std::int64_t timestamp) {
    const DailyBonusState& bonus = playerData.Currency.DailyBonus;
    return timestamp > bonus.ExpireTimestamp ? 1 : bonus.LastNumber % GameConfig::MaxDailyBonusNumber + 1;
}

void AcceptDailyReward(PlayerData& playerData, const DailyRewardEntry& dailyReward, std::int64_t timestamp) {
    AcceptReward(playerData, {dailyReward.SkillPoints, dailyReward.GoldCoins, dailyReward.PremiumCoins});
    playerData.Currency.TrainingPoints = GameConfig::DailyTrainingPoints;
    playerData.Currency.Stats.SkillPointsEarned += dailyReward.SkillPoints;

    DailyBonusState& bonus = playerData.Currency.DailyBonus;
    bonus.LastNumber = timestamp > bonus.ExpireTimestamp ? 1 : bonus.LastNumber + 1;
    bonus.LastTimestamp = timestamp;
    bonus.NextTimestamp = timestamp + GameConfig::DailyBonusAvailabilityTime;
    bonus.ExpireTimestamp = timestamp + GameConfig::DailyBonusExpirationTime;
}

void RegisterOfferWallReward(PlayerData& playerData, const OfferWallReward& offer) {
    auto& offers = playerData.CompletedOffers;
    if (std::ranges::count(offers, offer.TransactionId, &OfferWallReward::TransactionId) == 0) offers.push_back(offer);
}

void AcceptOfferWallReward(PlayerData& playerData, OfferWallReward offer) {
    playerData.Currency.PremiumCoins += offer.PremiumCoins;
    std::erase_if(playerData.CompletedOffers,
                  [&](const OfferWallReward& stored) { return stored.TransactionId == offer.TransactionId; });
}

}  // namespace PlayerDataUtility
