#pragma once

#include <vector>

#include "backend/messages/PurchaseResponse.h"
#include "backend/messages/RequestMessage.h"
#include "data/items/RewardData.h"
#include "data/profile/DailyBonusState.h"

namespace Networking::Messages {

/// The reply contains three cards; the first is the reward that was granted.
struct GetDailyBonusRequest {
    static constexpr std::string_view Type = "GetDailyBonus";
    using Reply = std::vector<Data::DailyRewardEntry>;
};

struct WatchAdsRequest {
    static constexpr std::string_view Type = "OnWatchedAd";

    std::string OfferId;

    SignedText Signed() const { return {.Fields = OfferId, .NinthFrom = OfferId}; }

    template <class V> static void Fields(V& v) { v("OfferId", &WatchAdsRequest::OfferId); }
};

struct ApplyAdsMultiplierRequest {
    static constexpr std::string_view Type = "ApplyAdsModifier";

    Data::RewardData Reward;  // the part that is added to the match's reward

    SignedText Signed() const { return {std::to_string(Reward.Coins) + std::to_string(Reward.SkillPoints)}; }

    template <class V> static void Fields(V& v) { v("Reward", &ApplyAdsMultiplierRequest::Reward); }
};

/// Reports that an offer of the wall is done. The reward comes through the inbox, once for each profile.
struct CompleteOfferRequest {
    static constexpr std::string_view Type = "CompleteOffer";
    static constexpr std::string_view OfferIds[] = {"quiz", "survey"};
    static constexpr std::int32_t PremiumCoins = 5;

    std::string OfferId;

    template <class V> static void Fields(V& v) { v("OfferId", &CompleteOfferRequest::OfferId); }
};

struct AcceptOfferWallRewardsRequest {
    static constexpr std::string_view Type = "AcceptOFW";

    std::vector<std::string> TransactionIds;  // at least one

    SignedText Signed() const { return {TransactionIds.empty() ? "" : TransactionIds.front()}; }

    template <class V> static void Fields(V& v) { v("TransactionIds", &AcceptOfferWallRewardsRequest::TransactionIds); }
};

struct GetLinkClickRewardRequest {
    static constexpr std::string_view Type = "GetSocialLinkReward";

    std::string RewardId;  // "FB_LR", "INST_LR", "TW_LR" or "YT_LR"

    SignedText Signed() const { return {.Fields = RewardId, .NinthFrom = RewardId}; }

    template <class V> static void Fields(V& v) { v("LR_Id", &GetLinkClickRewardRequest::RewardId); }
};

struct ReportAchievementRequest {
    static constexpr std::string_view Type = "ReportAchievement";

    std::string AchievementId;
    std::int32_t Progress = 0;
    std::int32_t Mask = 0;

    SignedText Signed() const { return {AchievementId + std::to_string(Progress) + std::to_string(Mask)}; }

    template <class V> static void Fields(V& v) {
        v("AchievementID", &ReportAchievementRequest::AchievementId);
        v("Progress", &ReportAchievementRequest::Progress);
        v("Mask", &ReportAchievementRequest::Mask);
    }
};

using ClaimAchievementResposne = PurchaseResponse;

struct ClaimAchievementRequest {
    static constexpr std::string_view Type = "ClaimAchievement";
    using Reply = ClaimAchievementResposne;

    std::string AchievementId;

    SignedText Signed() const { return {AchievementId}; }

    template <class V> static void Fields(V& v) { v("AchievementID", &ClaimAchievementRequest::AchievementId); }
};

}  // namespace Networking::Messages
