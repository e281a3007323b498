#pragma once

#include "backend/tasks/INetworkTask.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "ui/framework/tabs/TabPage.h"

namespace UI::Shop {

/// The shop's page of free coins: a video, the offer wall, and the game's social pages, each of which pays for its
/// first visit.
class AdsTab : public TabPage {
public:
    void Initialize();

    void OnWatchClicked();
    void OnOfferWallClicked() { Start(OpenOfferWall()); }
    void OnFacebookClicked();
    void OnTwitterClicked();
    void OnInstagramClicked();
    void OnYoutubeClicked();

    template <class V> static void Fields(V& v) {
        TabPage::Fields(v);
        v("_indicator", &AdsTab::_indicator);
        v("_scrollArea", &AdsTab::_scrollArea);
        v("_rewardedVideoButton", &AdsTab::_rewardedVideoButton);
        v("_offerWallButton", &AdsTab::_offerWallButton);
        v("_facebookButton", &AdsTab::_facebookButton);
        v("_twitterButton", &AdsTab::_twitterButton);
        v("_instagramButton", &AdsTab::_instagramButton);
        v("_youtubeButton", &AdsTab::_youtubeButton);
        v("_videoRewardPanel", &AdsTab::_videoRewardPanel);
        v("_offerRewardPanel", &AdsTab::_offerRewardPanel);
        v("_facebookRewardPanel", &AdsTab::_facebookRewardPanel);
        v("_twitterRewardPanel", &AdsTab::_twitterRewardPanel);
        v("_instagramRewardPanel", &AdsTab::_instagramRewardPanel);
        v("_youtubeRewardPanel", &AdsTab::_youtubeRewardPanel);
        v("OnWatchClicked", &AdsTab::OnWatchClicked);
        v("OnOfferWallClicked", &AdsTab::OnOfferWallClicked);
        v("OnFacebookClicked", &AdsTab::OnFacebookClicked);
        v("OnTwitterClicked", &AdsTab::OnTwitterClicked);
        v("OnInstagramClicked", &AdsTab::OnInstagramClicked);
        v("OnYoutubeClicked", &AdsTab::OnYoutubeClicked);
    }

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnApplicationPause(bool paused) override;
    void OnApplicationFocus(bool focused) override;

private:
    /// Shows which offers are available, and which pages still pay.
    void UpdateClickRewards() const;
    engine::Routine LoadVideoAhead();

    static engine::Routine ShowAds(engine::Ref<engine::SceneObject> indicator);
    engine::Routine OpenOfferWall();
    engine::Routine VisitPage(Networking::NetworkTaskPtr<> claim, std::function<void()> openPage);
    void OnReturnFromPage();

    engine::Ref<engine::SceneObject> _indicator;
    engine::Ref<engine::ScrollView> _scrollArea;
    engine::Ref<engine::Button> _rewardedVideoButton, _offerWallButton, _facebookButton, _twitterButton,
        _instagramButton, _youtubeButton;
    engine::Ref<engine::SceneObject> _videoRewardPanel, _offerRewardPanel, _facebookRewardPanel, _twitterRewardPanel,
        _instagramRewardPanel, _youtubeRewardPanel;  // each has one label in it
};

}  // namespace UI::Shop
