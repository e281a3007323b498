// Rewards that are earned outside matches.

#include "backend/messages/InboxMessages.h"
#include "backend/messages/RewardMessages.h"
#include "data/catalogue/GameConfig.h"
#include "data/catalogue/GameDataStorage.h"
#include "data/rules/PlayerDataUtility.h"
#include "server/functions/CountedProgress.h"
#include "server/functions/FunctionTable.h"
#include "server/store/Crypto.h"
#include "server/world/Chance.h"

namespace Server {

namespace {

constexpr std::int32_t MostExtraByAdvertisement = 2;  // in multiples of the match's reward
constexpr std::pair<std::string_view, bool Data::PlayerCurrency::*> SocialLinks[] = {
    {"FB_LR", &Data::PlayerCurrency::FacebookLinkRewarded},
    {"TW_LR", &Data::PlayerCurrency::TwitterLinkRewarded},
    {"INST_LR", &Data::PlayerCurrency::InstagramLinkRewarded},
    {"YT_LR", &Data::PlayerCurrency::YoutubeLinkRewarded}};

/// The row of a table with this id; refuses if there is none.
template <class Rows, class Member>
const auto& Known(const Rows& rows, std::string_view id, Member idOf, Status otherwise) {
    const auto row = std::ranges::find(rows, id, idOf);
    Require(row != std::ranges::end(rows), otherwise);
    return *row;
}

std::vector<Data::DailyRewardEntry> GetDailyBonus(Call& call, const Messages::GetDailyBonusRequest&) {
    Require(PlayerDataUtility::IsDailyRewardAvailable(call.Profile, call.Now), Status::DailyRewardNotAvailable);

    const auto day = static_cast<float>(PlayerDataUtility::GetNextDailyRewardLevel(call.Profile, call.Now));
    const bool isBeginner = call.Profile.PlayerCharacterParams.Level < FirstLevelWithUsualCards;
    std::vector<Data::DailyRewardEntry> cards;
    for (Data::RewardData card : isBeginner ? BeginnersCards : UsualCards) {
        card.Multiply(0.5f + 0.5f * day);
        card = PlayerDataUtility::AdjustXpReward(call.Profile, card, /*convert*/ true);
        cards.push_back({card.SkillPoints, card.Coins, card.PremiumCoins});
    }
    Shuffle(cards, call.Store.Dice());
    PlayerDataUtility::AcceptDailyReward(call.Profile, cards.front(), call.Now);
    return cards;
}

void OnWatchedAd(Call& call, const Messages::WatchAdsRequest& request) {
    const AdvertisementOffer& offer =
        Known(GameConfig::AdvertisementOffers(), request.OfferId, &AdvertisementOffer::Id, Status::NoPermission);
    call.CountAdvertisement();
    PlayerDataUtility::AcceptReward(call.Profile, {.Coins = offer.CoinsReward});
}

void ApplyAdsModifier(Call& call, const Messages::ApplyAdsMultiplierRequest& request) {
    const Data::RewardData earned =
        Found(std::exchange(call.Player.RewardToMultiply, std::nullopt), Status::NoPermission);
    for (const auto amount :
         {&Data::RewardData::Coins, &Data::RewardData::PremiumCoins, &Data::RewardData::SkillPoints}) {
        const std::int32_t extra = request.Reward.*amount;
        Require(extra >= 0 && extra <= MostExtraByAdvertisement * earned.*amount, Status::ParamsNotDefined);
    }
    PlayerDataUtility::AcceptEarnedReward(call.Profile, request.Reward);
}

void GetSocialLinkReward(Call& call, const Messages::GetLinkClickRewardRequest& request) {
    const auto flag =
        Known(
            SocialLinks, request.RewardId, [](const auto& link) { return link.first; }, Status::NoPermission)
            .second;
    Require(!std::exchange(call.Profile.Currency.*flag, true), Status::AlreadyPurchased);
    PlayerDataUtility::AcceptReward(call.Profile, SocialLinkReward);
}

void CompleteOffer(Call& call, const Messages::CompleteOfferRequest& request) {
    using Messages::CompleteOfferRequest;
    Require(std::ranges::count(CompleteOfferRequest::OfferIds, request.OfferId) > 0, Status::UnknownPurchaseItem);
    Require(call.Player.FinishedOffers.insert(request.OfferId).second, Status::AlreadyPurchased);

    const Data::OfferWallReward reward{Crypto::NewId(), CompleteOfferRequest::PremiumCoins};
    PlayerDataUtility::RegisterOfferWallReward(call.Profile, reward);
    call.Store.Inbox.Post(call.Account.Id, NotificationType::OfferCompleted,
                          engine::ToJson(Messages::OfferCompletedMessage{reward}));
}

void AcceptOfferWallRewards(Call& call, const Messages::AcceptOfferWallRewardsRequest& request) {
    for (const std::string& id : request.TransactionIds) {
        PlayerDataUtility::AcceptOfferWallReward(
            call.Profile,
            Known(call.Profile.CompletedOffers, id, &Data::OfferWallReward::TransactionId, Status::NotPurchased));
    }

    // Confirms the messages whose reward was collected. If one stayed, the client would offer that reward again.
    for (const engine::Json& message : call.Store.Inbox.Unconfirmed(call.Account.Id)) {
        if (message["Type"] != NotificationType::OfferCompleted) continue;
        if (std::ranges::count(request.TransactionIds, message["Data"]["TId"].As<std::string>()) == 0) continue;
        call.Store.Inbox.Confirm(call.Account.Id, {message["ID"].As<std::int32_t>()});
    }
}

const Achievements::Achievement& KnownAchievement(const std::string& id) {
    return Known(GameDataStorage::GameData().Achievements.Achievements, id, &Achievements::Achievement::Id,
                 Status::NoPermission);
}

void ReportAchievement(Call& call, const Messages::ReportAchievementRequest& request) {
    const Achievements::Achievement& achievement = KnownAchievement(request.AchievementId);
    Data::AchievementState& state = PlayerDataUtility::GetAchievementState(call.Profile, achievement);
    Require(request.Progress >= 0, Status::ParamsNotDefined);
    const bool isNews = PlayerDataUtility::IsAchievementNews(call.Profile, achievement, request.Progress);
    if (!isNews && request.Progress != state.Progress) return;

    state.Progress = request.Progress;
    state.ConditionMask = request.Mask;
}

Messages::PurchaseResponse ClaimAchievement(Call& call, const Messages::ClaimAchievementRequest& request) {
    const Achievements::Achievement& achievement = KnownAchievement(request.AchievementId);
    Require(!PlayerDataUtility::IsAchievementRewardClaimed(call.Profile, achievement), Status::AlreadyPurchased);
    Require(PlayerDataUtility::IsAchievementReady(call.Profile, achievement));
    Require(CountedProgress(call.Profile, achievement).value_or(achievement.TargetProgress) >=
            achievement.TargetProgress);
    PlayerDataUtility::GetAchievementState(call.Profile, achievement).IsRewardClaimed = true;
    PlayerDataUtility::AcceptEarnedReward(
        call.Profile, PlayerDataUtility::AdjustXpReward(call.Profile, achievement.Reward, /*convert*/ true));
    return call.Wallet();
}

}  // namespace

void AddRewardFunctions(FunctionTable& table) {
    table.Add(GetDailyBonus);
    table.Add(OnWatchedAd);
    table.Add(ApplyAdsModifier);
    table.Add(GetSocialLinkReward);
    table.Add(CompleteOffer);
    table.Add(AcceptOfferWallRewards);
    table.Add(ReportAchievement);
    table.Add(ClaimAchievement);
}

}  // namespace Server
