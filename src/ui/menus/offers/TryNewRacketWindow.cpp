#include "ui/menus/offers/TryNewRacketWindow.h"

#include "core/runtime/CoroutineRunner.h"
#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/items/AdvertisementOffer.h"
#include "engine/base/Format.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "services/ads/IAdsService.h"
#include "services/analytics/AnalyticsHelper.h"
#include "ui/framework/blocking/GuardedAction.h"
#include "ui/framework/windows/MessageBox.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/services/GdprAdsConsentWindow.h"
#include "ui/player/equipment/GearDetails.h"

namespace UI {
namespace {

using Utilities::AnalyticsHelper;

const engine::LayoutClass<TryNewRacketWindow> tryNewRacketWindowClass{"TryNewRacketWindow"};

constexpr SkillPointType ComparedSkills[] = {SkillPointType::Power,       SkillPointType::Precision,
                                             SkillPointType::ServePower,  SkillPointType::ServePrecision,
                                             SkillPointType::VolleySkill, SkillPointType::Stamina};

AdvertisementOffer TryRacketOffer() {
    return {.Id = "TryRacket", .AdsCount = 1, .CustomReward = true};
}

}  // namespace

void TryNewRacketWindow::ShowOrNot(const Data::RacketInfo* racket, std::function<void()> startMatch) {
    if (racket && Grid::Ads().IsRewardedVideoAvailable()) {
        Show(*racket, std::move(startMatch));
    } else {
        startMatch();
    }
}

TryNewRacketWindow& TryNewRacketWindow::Show(const Data::RacketInfo& racket, std::function<void()> startMatch) {
    auto& window = UIManager::Open<TryNewRacketWindow>("TryNewRacketWindow", /*closeOthers*/ true, "window != null");
    window.Init(racket, std::move(startMatch));
    return window;
}

void TryNewRacketWindow::Init(const Data::RacketInfo& racket, std::function<void()> startMatch) {
    _startMatch = std::move(startMatch);
    _racketView->SetData(&racket);
    _nameLabel->Set(racket.LocalizedName());
    _indicatorPanel->SetActive(false);
    const Data::RacketInfo* equipped = Grid::PLC->EquippedRacket();
    ShowComparison(equipped ? *equipped : racket);
}

void TryNewRacketWindow::ShowComparison(const Data::RacketInfo& current) const {
    const Data::RacketInfo& offered = *_racketView->Data();
    std::vector<Player::EquipmentBonusComparisonData> changes;
    for (const SkillPointType skill : ComparedSkills) {
        Player::EquipmentBonusComparisonData comparison{.Skill = &Data::UserParametrInfo::Of(skill)};
        comparison.SetData(*Grid::PLC->PlayerData, current, offered);
        if (comparison.Delta != 0) changes.push_back(comparison);
    }
    _bonusesList->SetData(std::move(changes));

    const std::int32_t change = offered.SkillCap - current.SkillCap;
    _greenArrow->SetActive(change > 0);
    _redArrow->SetActive(change < 0);
    _skillCapValueLabel->Set(engine::Format(change == 0 ? "{0}%" : "{0}({1:+#;-#;0})%", offered.SkillCap, change));
}

void TryNewRacketWindow::OnCancelClicked() {
    AnalyticsHelper::TryNewRacket(*_racketView->Data(), false);
    Close();
    std::exchange(_startMatch, nullptr)();
}

void TryNewRacketWindow::OnTryClicked() {
    AnalyticsHelper::TryNewRacket(*_racketView->Data(), true);
    GdprAdsConsentWindow::AskOnce(
        [window = engine::Ref(this)] { Utilities::CoroutineRunner::StartCoroutine(WatchAds(window)); });
}

/// A static routine, because it goes on when the window closes.
engine::Routine TryNewRacketWindow::WatchAds(engine::Ref<TryNewRacketWindow> window) {
    GuardedAction guard("Watch ads for racket", window->_indicatorPanel);
    const Data::RacketInfo& racket = *window->_racketView->Data();
    const std::function<void()> startMatch = std::exchange(window->_startMatch, nullptr);
    const auto video = Grid::Ads().ShowAdsAsync();
    co_await guard.Await(video, GuardedAction::Errors::LeaveToCaller);

    window->Close();
    if (video->HasSucceeded()) {
        AnalyticsHelper::WatchAds(TryRacketOffer(), "TryRacket");
        Grid::PLC->TryRacket(racket);
        startMatch();
        co_return;
    }
    const std::string outcome = video->IsCanceled() ? "tryracket.skipped" : "tryracket.failed";
    MessageBox::Show(LocalizationManager::Text(outcome + ".title"), LocalizationManager::Text(outcome + ".text"),
                     startMatch);
}

void TryNewRacketWindow::OnRacketClicked() {
    Player::RacketDetailsWindow::Toggle(*_racketView->Data(), Player::DetailsWindowMode::FullScreen);
}

}  // namespace UI
