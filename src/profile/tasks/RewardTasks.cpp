/*
 * Gives the player rewards and reports achievement progress; each task is a coroutine that sends a
 * request and goes on when the reply has come. A failed request ends the routine before
 * SetCompleted. The reward tasks touch the wallet and the claimed flags only after the server has
 * accepted, so a failure leaves these as they were. The progress report works the other way round
 * and changes the profile first.
 */
#include "profile/tasks/RewardTasks.h"

#include "backend/messages/RewardMessages.h"
#include "core/diagnostics/Log.h"
#include "data/profile/Achievement.h"
#include "data/rules/Competitions.h"
#include "data/rules/Levels.h"
#include "data/rules/Rewards.h"
#include "services/analytics/AnalyticsHelper.h"
#include "services/social/ISocialService.h"

// A page that is already rewarded completes the task at once, with no request and no second
// reward.
engine::Routine LinkClickRewardTask::Perform() {
    if (!(Profile().Currency.*_page.IsRewarded)) {
        const auto request = Send(Networking::Messages::GetLinkClickRewardRequest{std::string(_page.RewardId)});
        co_await request;
        if (FailedWith(*request)) co_return;

        _controller.LastRewardData = SocialLinkReward;
        _controller.AcceptReward(SocialLinkReward, _page.Name);
        // Set only after the reply: if the request fails, the flag stays false and a later task
        // can ask again.
        Profile().Currency.*_page.IsRewarded = true;
    }
    SetCompleted();
}

engine::Routine AcceptOfferWallRewardsTask::Perform() {
    // One request carries the ids of the whole list, so after a failure none of these offers is
    // added to the profile.
    Networking::Messages::AcceptOfferWallRewardsRequest message;
    for (const Data::OfferWallReward& offer : _offers) message.TransactionIds.push_back(offer.TransactionId);
    const auto request = Send(message);
    co_await request;
    if (FailedWith(*request)) co_return;

    for (const Data::OfferWallReward& offer : _offers) {
        PlayerDataUtility::AcceptOfferWallReward(Profile(), offer);
        Utilities::AnalyticsHelper::AcquireCredits("OfferWall", offer.PremiumCoins, Data::CurrencyType::PremiumCoins);
        Utilities::AnalyticsHelper::CompleteOffer(offer.TransactionId);
    }
    SetCompleted();
    _controller.OnPremiumCoinsCountChanged();
}

engine::Routine ReportAchievementProgressTask::Perform() {
    // The state is written before the report goes out, so a failed report does not lose the
    // progress.
    Data::AchievementState& state = PlayerDataUtility::GetAchievementState(Profile(), _achievement);
    state.ConditionMask = _mask;
    state.Progress = _progress;
    Log::WriteLine("Achievement: {0} Progress:{1}/{2}    ({3})", _achievement.Id, _progress,
                   _achievement.TargetProgress, _mask);

    const auto request = Send(Networking::Messages::ReportAchievementRequest{_achievement.Id, _progress, _mask},
                              Networking::RequestStrategy::Silent);
    co_await request;
    if (FailedWith(*request)) co_return;

    Grid::Social().ReportAchievementAsync(_achievement, _achievement.PercentageOf(_progress));
    SetCompleted();
}

engine::Routine ClaimAchievementRewardTask::Perform() {
    // An achievement that is not booked is first reported with the progress and mask stored in the
    // profile. The claim goes out only if that report succeeds.
    if (!_controller.AchievementController.IsBooked(_achievement)) {
        const Data::AchievementState& state = PlayerDataUtility::GetAchievementState(Profile(), _achievement);
        const auto report =
            Send(Networking::Messages::ReportAchievementRequest{_achievement.Id, state.Progress, state.ConditionMask});
        co_await report;
        if (FailedWith(*report)) co_return;
    }

    const auto request = Send(Networking::Messages::ClaimAchievementRequest{_achievement.Id});
    co_await request;
    if (FailedWith(*request)) co_return;

    PlayerDataUtility::GetAchievementState(Profile(), _achievement).IsRewardClaimed = true;
    _controller.AcceptReward(PlayerDataUtility::AdjustXpReward(Profile(), _achievement.Reward, /*convert*/ true),
                             "Achievement");
    _controller.OnNewMarkRemoved();
    // Comes after AcceptReward, so that the wallet compared with the server's already holds the
    // reward.
    _controller.CheckCurrency(CurrencyOf(*request), engine::Format("ClaimAchivement {0} out of sync", _achievement.Id),
                              "Reward", std::to_string(_achievement.Reward.PremiumCoins));
    SetCompleted();
}
