#pragma once

#include "data/catalogue/ProductInfo.h"
#include "data/profile/PlayerData.h"

namespace Data {
struct RacketInfo;
}

/// What a bought product really brought.
struct ProductGrant {
    Data::RewardData Amounts;
    std::vector<const Data::RacketInfo*> Rackets;  // of these two, what the player did not own yet
    std::vector<const Data::EquipmentItemData*> Clothes;
};

/// For the first visit to each of the game's pages in a social network.
inline constexpr Data::RewardData SocialLinkReward{.PremiumCoins = 3};

/// The three daily cards on the first day; they grow with the days. Somebody below the level gets more, because there
/// is still much to learn and to buy for the first time.
inline constexpr std::int32_t FirstLevelWithUsualCards = 9;
inline constexpr std::array<Data::RewardData, 3> BeginnersCards{
    {{.SkillPoints = 10}, {.Coins = 12}, {.PremiumCoins = 2}}};
inline constexpr std::array<Data::RewardData, 3> UsualCards{{{.SkillPoints = 3}, {.Coins = 6}, {.PremiumCoins = 1}}};

/// Crediting the player. Whoever credits skill points recalculates the level afterwards.
namespace PlayerDataUtility {

void AcceptReward(PlayerData& playerData, const Data::RewardData& reward);
/// Credits a reward as AcceptReward does, and counts its skill points as earned.
void AcceptEarnedReward(PlayerData& playerData, const Data::RewardData& reward);
/// Earns the amounts and moves the player to the reward's league.
void AcceptLeagueReward(PlayerData& playerData, const Data::LeagueReward& reward);
/// Credits the reward for linking an account, once for each profile. The second time it changes nothing and returns
/// false.
bool AcceptFacebookLinkReward(PlayerData& playerData);
/// Amounts (a discount's, where the player has one), entitlements and items. It pays, equips and unmarks nothing.
ProductGrant AcceptPurchasedProduct(PlayerData& playerData, const Data::ProductInfo& product, std::int64_t now);

bool IsDailyRewardAvailable(const PlayerData& playerData, std::int64_t timestamp);
/// Which of the seven rewards the player would get now.
std::int32_t GetNextDailyRewardLevel(const PlayerData& playerData, std::int64_t timestamp);
/// Credits a daily reward, and sets the free trainings to the day's two, however many were left.
void AcceptDailyReward(PlayerData& playerData, const Data::DailyRewardEntry& dailyReward, std::int64_t timestamp);

/// Remembers a completed offer until it is accepted; each transaction once.
void RegisterOfferWallReward(PlayerData& playerData, const Data::OfferWallReward& offer);
/// By value, because it is usually one of those that this removes.
void AcceptOfferWallReward(PlayerData& playerData, Data::OfferWallReward offer);

}  // namespace PlayerDataUtility
