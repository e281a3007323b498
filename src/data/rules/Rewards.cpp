/*
 * Credits rewards, bought products, daily bonuses and offers to a profile. AcceptEarnedReward
 * builds on AcceptReward and also counts the skill points as earned; products and the link reward
 * go straight to AcceptReward and leave that count alone. A product's amounts are settled and
 * credited first, then its entitlements and items follow. Accepting a daily reward moves the
 * timestamps and the number in DailyBonus, so ask for the level before accepting.
 */
#include "data/rules/Rewards.h"

#include "data/catalogue/GameConfig.h"
#include "data/rules/Discounts.h"
#include "data/rules/Entitlements.h"
#include "data/rules/Levels.h"
#include "data/rules/Ownership.h"

using namespace Data;

namespace PlayerDataUtility {

void AcceptReward(PlayerData& playerData, const RewardData& reward) {
    playerData.Currency.GoldCoins += reward.Coins;
    playerData.Currency.PremiumCoins += reward.PremiumCoins;
    playerData.Currency.SkillPoints += reward.SkillPoints;
}

void AcceptEarnedReward(PlayerData& playerData, const RewardData& reward) {
    AcceptReward(playerData, reward);
    playerData.Currency.Stats.SkillPointsEarned += reward.SkillPoints;
}

void AcceptLeagueReward(PlayerData& playerData, const LeagueReward& reward) {
    AcceptEarnedReward(playerData, {reward.SkillPoints, reward.Coins, reward.PremiumCoins});
    playerData.LeagueLevel = reward.Level;
}

bool AcceptFacebookLinkReward(PlayerData& playerData) {
    // Sets the mark and reads its former state in one step, so a second call leaves before
    // anything is credited.
    if (std::exchange(playerData.Currency.ReceivedFBLinkReward, true)) return false;

    AcceptReward(playerData, GameConfig::LinkFacebookReward);
    return true;
}

ProductGrant AcceptPurchasedProduct(PlayerData& playerData, const ProductInfo& product, std::int64_t now) {
    RewardData amounts{product.SkillPoints, product.GoldCoins, product.PremiumCoins};
    // A discount replaces an amount only where its own is above 0. If it has 150 gold coins and 0
    // premium coins, the player gets 150 gold coins and the product's own premium coins. Skill
    // points stay the product's.
    if (const IAPDiscountInfo* discount = GetDiscount(playerData, product)) {
        if (discount->PremiumCoins > 0) amounts.PremiumCoins = discount->PremiumCoins;
        if (discount->GoldCoins > 0) amounts.Coins = discount->GoldCoins;
    }
    // Runs before this product's premium membership is added, so the adjustment sees the profile
    // as it was before the purchase. The grant reports the adjusted amounts, the same ones that
    // are credited.
    ProductGrant grant{AdjustXpReward(playerData, amounts, /*convert*/ true)};
    AcceptReward(playerData, grant.Amounts);

    PlayerCurrency& wallet = playerData.Currency;
    wallet.Energy += product.Energy;
    if (product.CustomMatchDuration) wallet.HasCustomMatchDuration = true;
    if (product.PremiumStatusDuration != 0) {
        wallet.PremiumStatusId = product.Id;
        AddPremiumMembership(playerData, now, product.PremiumStatusDurationMs());
    }
    if (product.UnlimitedGameplayDuration != 0)
        AddUnlimitedGameplay(playerData, now, product.UnlimitedGameplayDurationMs());

    for (const std::int32_t id : product.Rackets) {
        const RacketInfo* racket = GameConfig::GetRacket(id);
        // An id that the catalogue lacks is passed over like an owned racket, and the rest of the
        // product still arrives.
        if (!racket || IsRacketPurchased(playerData, *racket)) continue;
        playerData.Inventory.BuyItem(id);
        grant.Rackets.push_back(racket);
    }
    for (const std::int32_t id : product.Clothes) {
        const EquipmentItemData* clothes = GameConfig::GetClothes(id);
        if (!clothes || IsClothesPurchased(playerData, *clothes)) continue;
        playerData.Inventory.Clothes.push_back(id);
        grant.Clothes.push_back(clothes);
    }
    return grant;
}

bool IsDailyRewardAvailable(const PlayerData& playerData, std::int64_t timestamp) {
    const DailyBonusState& bonus = playerData.Currency.DailyBonus;
    // -1 means that no debug time is set; without this test it would count as long past, and the
    // reward would be available at every moment.
    return timestamp >= bonus.NextTimestamp ||
           (bonus.DebugNextTimestamp != -1 && timestamp >= bonus.DebugNextTimestamp);
}

std::int32_t GetNextDailyRewardLevel(const PlayerData& playerData, std::int64_t timestamp) {
    const DailyBonusState& bonus = playerData.Currency.DailyBonus;
    // The remainder starts the round again: with a maximum of 7, a last number of 6 gives 7, and 7
    // gives 1. At the very moment of expiry the series still goes on.
    return timestamp > bonus.ExpireTimestamp ? 1 : bonus.LastNumber % GameConfig::MaxDailyBonusNumber + 1;
}

void AcceptDailyReward(PlayerData& playerData, const DailyRewardEntry& dailyReward, std::int64_t timestamp) {
    AcceptEarnedReward(playerData, {dailyReward.SkillPoints, dailyReward.GoldCoins, dailyReward.PremiumCoins});
    playerData.Currency.TrainingPoints = GameConfig::DailyTrainingPoints;

    DailyBonusState& bonus = playerData.Currency.DailyBonus;
    // Must come before ExpireTimestamp is replaced below, since it tests the old one. The number
    // runs on past the maximum; GetNextDailyRewardLevel wraps it when reading.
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
    // Erasing shifts the stored offers, so a reference to one of them could change its
    // TransactionId in the middle of the comparison; the copy does not.
    std::erase_if(playerData.CompletedOffers,
                  [&](const OfferWallReward& stored) { return stored.TransactionId == offer.TransactionId; });
}

}  // namespace PlayerDataUtility
