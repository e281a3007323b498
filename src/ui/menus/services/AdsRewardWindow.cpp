#include "ui/menus/services/AdsRewardWindow.h"

#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "data/items/AdvertisementOffer.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowSample.h"

namespace UI {

const engine::LayoutClass<AdsRewardWindow> adsRewardWindowClass{"AdsRewardWindow"};
const WindowSample adsRewardSample{
    "AdsRewardWindow",
    [] { AdsRewardWindow::Show(&GameConfig::AdvertisementOffers().front(), AdsResult::Finished, true); }};
const WindowSample adsSkippedSample{"AdsRewardWindow/skipped",
                                    [] { AdsRewardWindow::Show(nullptr, AdsResult::Skipped, true); }};

AdsRewardWindow& AdsRewardWindow::Show(const AdvertisementOffer* offer, AdsResult result, bool closeOthers) {
    auto& window = UIManager::Open<AdsRewardWindow>("AdsRewardWindow", closeOthers);
    window.Init(offer, result);
    return window;
}

void AdsRewardWindow::Init(const AdvertisementOffer* offer, AdsResult result) {
    const bool isFinished = result == AdsResult::Finished;
    _reward->SetActive(isFinished);
    _buttonText->Set(LocalizationManager::Text(isFinished ? "advertisement.accept" : "advertisement.ok"));
    if (isFinished) {
        AutobugAssertation::IsNotNull(offer, "offer != null");
        _rewardLabel->Set("+" + std::to_string(offer->CoinsReward));
        _messageLabel->Set(LocalizationManager::Text("advertisement.success"));
    } else {
        _messageLabel->Set(
            LocalizationManager::Text(result == AdsResult::Skipped ? "advertisement.skipped" : "advertisement.failed"));
    }
}

}  // namespace UI
