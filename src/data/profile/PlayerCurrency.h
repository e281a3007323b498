#pragma once

#include <map>
#include <string>

#include "data/profile/DailyBonusState.h"

namespace Data {

/// The end or the length of an entitlement that never runs out.
inline constexpr std::int64_t Unlimited = -1;

struct CurrencyStats {
    std::int32_t SkillPointsSpent = 0;
    std::int32_t SkillPointsEarned = 0;

    template <class V> static void Fields(V& v) {
        v("SkS", &CurrencyStats::SkillPointsSpent);
        v("SkE", &CurrencyStats::SkillPointsEarned);
    }
};

/// The player's wallet and timed entitlements. Times are Unix milliseconds of the server.
struct PlayerCurrency {
    std::int32_t GoldCoins = 0;
    std::int32_t PremiumCoins = 0;
    std::int32_t SkillPoints = 0;  // not spent yet; they count towards the level
    std::int32_t TrainingPoints = 0;
    std::int32_t MirrorTrainingPoints = 0;

    std::int32_t Energy = 0;  // as last stored: screens ask PlayerDataUtility::GetRestoredEnergyValue
    std::int32_t MaxEnergy = 0;
    std::int64_t NextEnergyRestoreTime = 0;  // 0 when no unit is on its way
    std::int32_t QuickMatchEnergy = 0;
    std::int64_t NextQuickMatchEnergyRestoreTime = 0;

    std::string PremiumStatusId;
    std::int64_t PremiumStatusExpirationTime = 0;  // these three may be `Unlimited`
    std::int64_t UnlimitedGameplayEndTime = 0;
    std::int64_t PremiumBoostExpirationTime = 0;
    bool HasCustomMatchDuration = false;
    bool IsAppPurchased = false;  // the paid edition, which makes no paid offers

    bool ReceivedFBLinkReward = false;  // for linking the account; the next four are for visiting our pages
    bool FacebookLinkRewarded = false;
    bool TwitterLinkRewarded = false;
    bool InstagramLinkRewarded = false;
    bool YoutubeLinkRewarded = false;

    DailyBonusState DailyBonus;
    CurrencyStats Stats;
    std::map<std::string, std::int64_t> NextTournamentTimes;  // by scheduled tournament: no new entry before this time

    /// Whether client and server agree on what matters. Energy comes with time and is left out.
    bool operator==(const PlayerCurrency& other) const;
    /// Compares as == does, and the energy too: for the start of a match.
    bool EqualsFull(const PlayerCurrency& other) const;

    template <class V> static void Fields(V& v) {
        v("Coin", &PlayerCurrency::GoldCoins);
        v("Premium", &PlayerCurrency::PremiumCoins);
        v("SkillPoints", &PlayerCurrency::SkillPoints);
        v("FreeTrainings", &PlayerCurrency::TrainingPoints);
        v("FreeMirrorTrainings", &PlayerCurrency::MirrorTrainingPoints);
        v("Balls", &PlayerCurrency::Energy);
        v("NextBallTS", &PlayerCurrency::NextEnergyRestoreTime);
        v("QMBalls", &PlayerCurrency::QuickMatchEnergy);
        v("QMNextBallTS", &PlayerCurrency::NextQuickMatchEnergyRestoreTime);
        v("FBLinked", &PlayerCurrency::ReceivedFBLinkReward);
        v("PremId", &PlayerCurrency::PremiumStatusId);
        v("PremExpTS", &PlayerCurrency::PremiumStatusExpirationTime);
        v("UnlimExpTS", &PlayerCurrency::UnlimitedGameplayEndTime);
        v("PBExpTS", &PlayerCurrency::PremiumBoostExpirationTime);
        v("DB", &PlayerCurrency::DailyBonus);
        v("CMD", &PlayerCurrency::HasCustomMatchDuration);
        v("IsAppPurchased", &PlayerCurrency::IsAppPurchased);
        v("FB_LR", &PlayerCurrency::FacebookLinkRewarded);
        v("TW_LR", &PlayerCurrency::TwitterLinkRewarded);
        v("INST_LR", &PlayerCurrency::InstagramLinkRewarded);
        v("YT_LR", &PlayerCurrency::YoutubeLinkRewarded);
        v("MaxBalls", &PlayerCurrency::MaxEnergy);
        v("Stats", &PlayerCurrency::Stats);
        v("NextTournTS", &PlayerCurrency::NextTournamentTimes);
    }
};

}  // namespace Data
