#include "ui/menus/shop/AdsTab.h"

#include <glm/geometric.hpp>

#include "backend/messages/RewardMessages.h"
#include "core/runtime/CoroutineRunner.h"
#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/Rewards.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "profile/tasks/RewardTasks.h"
#include "services/ads/AdsManager.h"
#include "services/ads/IAdsService.h"
#include "services/analytics/AnalyticsHelper.h"
#include "services/facebook/IFacebookService.h"
#include "ui/framework/blocking/BlackScreen.h"
#include "ui/framework/blocking/GuardedAction.h"
#include "ui/framework/navigation/UIUtility.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/services/AdsRewardWindow.h"
#include "ui/menus/services/GdprAdsConsentWindow.h"
#include "ui/menus/services/Links.h"

namespace UI::Shop {

const engine::LayoutClass<AdsTab> adsTabClass{"AdsTab"};

void AdsTab::OnCreate() {
    const auto promise = [](const engine::SceneObject& panel, std::int32_t coins) {
        panel.GetInChildren<engine::Text>()->Set(engine::Format("+{0}", coins));
    };
    promise(*_videoRewardPanel, GameConfig::AdvertisementOffers().front().CoinsReward);
    promise(*_offerRewardPanel, Networking::Messages::CompleteOfferRequest::PremiumCoins);
    for (const auto& page : {_facebookRewardPanel, _twitterRewardPanel, _instagramRewardPanel, _youtubeRewardPanel})
        promise(*page, SocialLinkReward.PremiumCoins);
}

void AdsTab::Initialize() {
    _indicator->SetActive(false);
    UpdateClickRewards();
}

void AdsTab::UpdateClickRewards() const {
    const Data::PlayerCurrency& wallet = Grid::PLC->PlayerData->Currency;
    _rewardedVideoButton->Object().SetActive(Grid::Ads().IsRewardedVideoAvailable());
    _offerWallButton->Object().SetActive(Grid::Ads().IsOfferWallSupported());
    _facebookRewardPanel->SetActive(!wallet.FacebookLinkRewarded);
    _twitterRewardPanel->SetActive(!wallet.TwitterLinkRewarded);
    _instagramRewardPanel->SetActive(!wallet.InstagramLinkRewarded);
    _youtubeRewardPanel->SetActive(!wallet.YoutubeLinkRewarded);

    using enum SetupNavigationOptions;
    UIUtility::SetupVerticalNavigation(Loop | SelectFirstByDefault,
                                       {_rewardedVideoButton.Get(), _offerWallButton.Get(), _facebookButton.Get(),
                                        _twitterButton.Get(), _instagramButton.Get(), _youtubeButton.Get()});
}

void AdsTab::OnEnable() {
    TabPage::OnEnable();
    WhileEnabled += Links::Returned_E.Connect(this, &AdsTab::OnReturnFromPage);
    if (Grid::PLC->PlayerData && !Grid::Ads().IsRewardedVideoAvailable()) Start(LoadVideoAhead());
}

engine::Routine AdsTab::LoadVideoAhead() {
    const auto request = Grid::Ads().RequestRewardedVideoAsync();
    co_await request;

    constexpr float slowestGlide = 0.1f;
    UpdateClickRewards();
    if (_rewardedVideoButton->Object().IsActive() && glm::length(_scrollArea->Velocity) < slowestGlide)
        _scrollArea->SetPosition(engine::Axis::Y, 1);  // the button has appeared at the top of the page
}

void AdsTab::OnApplicationPause(bool paused) {
    if (!paused && Grid::PLC->PlayerData) UpdateClickRewards();
}

void AdsTab::OnApplicationFocus(bool focused) {
    if (focused) OnReturnFromPage();
}

void AdsTab::OnReturnFromPage() {
    if (!Grid::PLC->PlayerData) return;

    UpdateClickRewards();
    if (Grid::PLC->LastRewardData) UIManager::CloseWindow("ShopWindow");  // to let the main screen show the reward
}

void AdsTab::OnWatchClicked() {
    GdprAdsConsentWindow::AskOnce(
        [indicator = _indicator] { Utilities::CoroutineRunner::StartCoroutine(ShowAds(indicator)); });
}

/// A static routine, because it goes on when the shop closes.
engine::Routine AdsTab::ShowAds(engine::Ref<engine::SceneObject> indicator) {
    const FullScreenBlocker blocker("Show advertisement");
    const AdvertisementOffer offer = GameConfig::AdvertisementOffers().front();
    if (indicator) indicator->SetActive(true);
    const engine::Handle fadeIn = BlackScreen::AnimateFadeInTransition();
    co_await fadeIn;

    const auto videos = AdsManager::ShowAdsAsync(offer);
    co_await videos;

    if (indicator) indicator->SetActive(false);
    const engine::Handle fadeOut = BlackScreen::AnimateFadeOutTransition();
    co_await fadeOut;

    if (videos->IsCanceled()) {
        AdsRewardWindow::Show(nullptr, AdsResult::Skipped, /*closeOthers*/ true);
    } else if (videos->HasSucceeded()) {
        Utilities::AnalyticsHelper::WatchCinema(offer, videos->Result().AdsCount);
        AdsRewardWindow::Show(&videos->Result(), AdsResult::Finished, /*closeOthers*/ true);
    } else {
        AdsRewardWindow::Show(nullptr, AdsResult::Failed, /*closeOthers*/ false);
    }
}

engine::Routine AdsTab::OpenOfferWall() {
    GuardedAction guard("Offer wall", _indicator);
    Utilities::AnalyticsHelper::OpenOfferWall();
    const auto wall = Grid::Ads().ShowOfferWallAsync();
    co_await guard.Await(wall, GuardedAction::Errors::LeaveToCaller);
}

void AdsTab::OnFacebookClicked() {
    Start(VisitPage(Grid::PLC->GetFacebookClickRewardAsync(), [] { Grid::Facebook().OpenPage(); }));
}

void AdsTab::OnTwitterClicked() {
    Start(VisitPage(Grid::PLC->GetTwitterClickRewardAsync(), [] { Links::Open(GameConfig::TwitterUrl()); }));
}

void AdsTab::OnInstagramClicked() {
    Start(VisitPage(Grid::PLC->GetInstagramClickRewardAsync(), [] { Links::Open(GameConfig::InstagramUrl()); }));
}

void AdsTab::OnYoutubeClicked() {
    Start(VisitPage(Grid::PLC->GetYoutubeClickRewardAsync(), [] { Links::Open(GameConfig::YoutubeChannelUrl()); }));
}

/// The page opens even if there is no reward for it.
engine::Routine AdsTab::VisitPage(Networking::NetworkTaskPtr<> claim, std::function<void()> openPage) {
    const FullScreenBlocker blocker("Click reward");
    co_await claim;
    openPage();
}

}  // namespace UI::Shop
