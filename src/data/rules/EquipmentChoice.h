#pragma once

#include "data/catalogue/GameConfig.h"
#include "data/profile/PlayerData.h"

/// Which racket or shoes to suggest. Suggestions are unlocked and not owned yet; none when nothing qualifies.
namespace PlayerDataUtility {

/// What an item is worth by itself: its cap plus all its bonuses.
std::int32_t EstimateRacket(const Data::RacketInfo& racket);
std::int32_t EstimateClothes(const Data::EquipmentItemData& clothes);
/// Of what the inventory lists; 0 when that is nothing.
std::int32_t GetBestOwnedRacketEstimation(const PlayerData& playerData);
std::int32_t GetBestOwnedShoesEstimation(const PlayerData& playerData);

/// The levels that a racket would really add for this player, on top of the shoes they wear.
std::int32_t GetAggregatedBonuses(const PlayerData& playerData, const Data::RacketInfo& racket);
/// The levels that the player's *racket* would add on top of these shoes; their own are not counted.
std::int32_t GetAggregatedBonuses(const PlayerData& playerData, const Data::EquipmentItemData& shoes);

Data::Gender GetCharacterGender(const PlayerData& playerData);

// The highest estimation above all that is owned; the first of equals.
const Data::RacketInfo* GetBestRacketToBuy(const PlayerData& playerData, bool mustBeAbleToPurchase);
/// Affordable at the full price, of either gender.
const Data::EquipmentItemData* GetBestShoesToBuy(const PlayerData& playerData);
/// For a discount in premium coins: it must be far ahead.
const Data::RacketInfo* FindBestPremiumRacket(const PlayerData& playerData);

// What adds the most levels, and at least `value` more than the item in use; the last of equals.
const Data::RacketInfo* GetRacketBetterThanCurrent(const PlayerData& playerData, std::int32_t value, bool premiumOnly);
const Data::EquipmentItemData* GetShoesBetterThanCurrent(const PlayerData& playerData, std::int32_t value,
                                                         bool premiumOnly);
/// To lend for a match: the difference must be felt.
const Data::RacketInfo* GetRacketToTry(const PlayerData& playerData);

}  // namespace PlayerDataUtility
