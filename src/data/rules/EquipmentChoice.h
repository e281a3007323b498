#pragma once

#include "data/catalogue/GameConfig.h"
#include "data/profile/PlayerData.h"

/// Which racket or shoes to suggest. Suggestions are unlocked and not owned yet; none when nothing qualifies.
namespace PlayerDataUtility {

/// What an item is worth by itself: its cap plus all its bonuses.
std::int32_t EstimateRacket(const Data::RacketInfo& racket);
std::int32_t EstimateClothes(const Data::EquipmentItemData& clothes);
/// The highest estimation of what the inventory lists; 0 when it lists nothing.
std::int32_t GetBestOwnedRacketEstimation(const PlayerData& playerData);
std::int32_t GetBestOwnedShoesEstimation(const PlayerData& playerData);

/// The levels that a racket would really add for this player, on top of the shoes they wear.
std::int32_t GetAggregatedBonuses(const PlayerData& playerData, const Data::RacketInfo& racket);
/// The levels that the player's *racket* would add on top of these shoes; their own are not counted.
std::int32_t GetAggregatedBonuses(const PlayerData& playerData, const Data::EquipmentItemData& shoes);

Data::Gender GetCharacterGender(const PlayerData& playerData);

// The racket with the highest estimation, if that is higher than of all owned ones; of equals the first.
const Data::RacketInfo* GetBestRacketToBuy(const PlayerData& playerData, bool mustBeAbleToPurchase);
/// The same for shoes that the player can pay at the full price, for either gender.
const Data::EquipmentItemData* GetBestShoesToBuy(const PlayerData& playerData);
/// The racket for a discount in premium coins: it must be far better than all owned ones.
const Data::RacketInfo* FindBestPremiumRacket(const PlayerData& playerData);

// The item that adds the most levels, and at least `value` more than the one in use; of equals the last.
const Data::RacketInfo* GetRacketBetterThanCurrent(const PlayerData& playerData, std::int32_t value, bool premiumOnly);
const Data::EquipmentItemData* GetShoesBetterThanCurrent(const PlayerData& playerData, std::int32_t value,
                                                         bool premiumOnly);
/// A racket to lend for one match: so much better that the player feels it.
const Data::RacketInfo* GetRacketToTry(const PlayerData& playerData);

}  // namespace PlayerDataUtility
