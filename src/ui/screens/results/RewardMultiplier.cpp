#include "ui/screens/results/RewardMultiplier.h"

#include "core/runtime/CoroutineRunner.h"
#include "core/session/Grid.h"
#include "match/referee/JudgeEventArgs.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "profile/controller/PlayerController.h"
#include "services/ads/AdsManager.h"
#include "services/ads/IAdsService.h"
#include "services/analytics/AnalyticsHelper.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/framework/settings/UISettings.h"
#include "ui/menus/services/AdsRewardWindow.h"
#include "ui/menus/services/GdprAdsConsentWindow.h"

namespace {

constexpr std::int32_t UsesThatTeach = 2;

}  // namespace

const engine::LayoutClass<RewardMultiplier> rewardMultiplierClass{"RewardMultiplier"};

void RewardMultiplier::Prepare(const MatchEndEventArgs& args) {
    _matchReward = args.Statistics->Reward;
    _matchType = args.MatchType();
    _isAllowed = !args.IsReplay() && !args.IsForceStop && Grid::PLC->CanApplyAdsMultiplier();
    SetOffered(false);
    if (_isAllowed) Start(LoadVideoAhead());
}

void RewardMultiplier::SetOffered(bool isOffered) {
    _isOffered = isOffered;
    Refresh();
}

void RewardMultiplier::Refresh() const {
    const bool isPossible = _isOffered && _isAllowed;
    const bool isShown = isPossible && Grid::Ads().IsRewardedVideoAvailable();
    const bool isNew = isShown && Grid::PLC->UseAdsMultiplierCount() < UsesThatTeach;
    _watchAdsButton->SetActive(isShown);
    _hint->SetActive(isNew || (isPossible && UI::UISettings::ForceAdsMultiplierHint));
}

engine::Routine RewardMultiplier::LoadVideoAhead() {
    const auto request = Grid::Ads().RequestRewardedVideoAsync();
    co_await request;
    Refresh();
}

void RewardMultiplier::OnWatchAdsClicked() {
    UI::GdprAdsConsentWindow::AskOnce([offer = engine::Ref(this)] {
        Grid::PLC->SetUseAdsMultiplierCount(Grid::PLC->UseAdsMultiplierCount() + 1);
        Utilities::CoroutineRunner::StartCoroutine(WatchAds(offer));
    });
}

/// A static routine, because it goes on when the window closes.
engine::Routine RewardMultiplier::WatchAds(engine::Ref<RewardMultiplier> offer) {
    const UI::FullScreenBlocker blocker("Watch ads after match");
    const MatchTypes matchType = offer->_matchType;
    offer->Watching_E.Raise(true);
    const auto video = AdsManager::ShowAdsForMultiplierAsync(offer->_matchReward);
    co_await video;

    if (offer) {
        offer->_isAllowed = !video->HasSucceeded();  // a reward is multiplied only once
        offer->Watching_E.Raise(false);
    }
    if (!video->HasSucceeded()) {
        UI::AdsRewardWindow::Show(nullptr, video->IsCanceled() ? AdsResult::Skipped : AdsResult::Failed,
                                  /*closeOthers*/ false);
        co_return;
    }
    Utilities::AnalyticsHelper::WatchAdsAfterMatch(matchType);
    if (offer) offer->Multiplied_E.Raise(video->Result().FullReward);
}
