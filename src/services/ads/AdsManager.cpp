#include "services/ads/AdsManager.h"

#include "backend/messages/RewardMessages.h"
#include "data/catalogue/GameConfig.h"
#include "engine/math/Random.h"
#include "profile/tasks/ProfileTask.h"
#include "services/ads/IAdsService.h"

namespace {

class ShowAdsTask : public ProfileTask<AdvertisementOffer> {
public:
    explicit ShowAdsTask(AdvertisementOffer offer) : ProfileTask(*Grid::PLC), _offer(std::move(offer)) {}

private:
    engine::Routine Perform() override {
        co_await ShowVideos();
        if (IsCompleted()) co_return;

        const auto request = Send(Networking::Messages::WatchAdsRequest{_offer.Id});
        co_await request;
        if (FailedWith(*request)) co_return;

        _controller.AcceptRewardForAdsOffer(_offer);
        SetCompleted(_offer);
    }

    /// Completes the task only if nothing has been earned.
    engine::Routine ShowVideos() {
        for (std::int32_t watched = 0; watched < std::max(1, _offer.AdsCount); ++watched) {
            const auto video = Grid::Ads().ShowAdsAsync();
            co_await video;
            if (video->HasSucceeded()) continue;

            if (watched > 0) {
                _offer = GameConfig::AdvertisementOffers().front();
            } else {
                SetStatus(video->ErrorCode(), video->IsCanceled() ? "Advertisement cancelled" : video->ErrorMessage());
            }
            co_return;
        }
    }

    AdvertisementOffer _offer;
};

class ShowAdsForMultiplierTask : public ProfileTask<AdsMatchReward> {
public:
    explicit ShowAdsForMultiplierTask(Data::RewardData original) : ProfileTask(*Grid::PLC), _originalReward(original) {}

private:
    engine::Routine Perform() override {
        const auto video = Grid::Ads().ShowAdsAsync();
        co_await video;
        if (FailedWith(*video)) co_return;

        const AdsMatchReward reward = Draw();
        const auto request = Send(Networking::Messages::ApplyAdsMultiplierRequest{reward.AdditionalReward});
        co_await request;
        if (FailedWith(*request)) co_return;

        _controller.AcceptAdsMultiplierReward(reward.AdditionalReward);
        SetCompleted(reward);
    }

    AdsMatchReward Draw() const {
        const float modifier = engine::Random::Cosmetic.Range(AdsManager::MinModifier, AdsManager::MaxModifier);
        Data::RewardData full = _originalReward;
        full.Multiply(modifier);
        const Data::RewardData additional{.SkillPoints = full.SkillPoints - _originalReward.SkillPoints,
                                          .Coins = full.Coins - _originalReward.Coins,
                                          .PremiumCoins = full.PremiumCoins - _originalReward.PremiumCoins};
        return {_originalReward, full, additional, modifier};
    }

    const Data::RewardData _originalReward;
};

}  // namespace

Networking::NetworkTaskPtr<AdvertisementOffer> AdsManager::ShowAdsAsync(AdvertisementOffer offer) {
    return Networking::StartTask<ShowAdsTask>(std::move(offer));
}

Networking::NetworkTaskPtr<AdsMatchReward> AdsManager::ShowAdsForMultiplierAsync(Data::RewardData originalReward) {
    return Networking::StartTask<ShowAdsForMultiplierTask>(originalReward);
}
