#include "ui/menus/rewards/CompletedOffersWindow.h"

#include "backend/requests/IBackend.h"
#include "core/session/Grid.h"
#include "engine/base/Statics.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/framework/windows/UIManager.h"

namespace UI::OfferWall {
namespace {

const engine::LayoutClass<CompletedOffersWindow> completedOffersWindowClass{"CompletedOffersWindow"};

std::optional<std::int64_t> failedRequestTime;
const engine::StaticReset forgetFailedAttempt{[] { failedRequestTime.reset(); }};

/// The time of the last request to the server, whose reply has brought the inbox.
std::int64_t LastRequestTime() {
    const Networking::RequestMessage* last = Grid::Backend->LastRequest();
    return last ? last->Timestamp : 0;
}

}  // namespace

bool CompletedOffersWindow::IsDue() {
    return !Grid::PLC->PlayerData->CompletedOffers.empty() && failedRequestTime != LastRequestTime();
}

CompletedOffersWindow& CompletedOffersWindow::Show() {
    auto& window = UIManager::Open<CompletedOffersWindow>("CompletedOffersWindow", /*closeOthers*/ false,
                                                          "completedOffersWindow != null");
    window.Start(window.Collect(Grid::PLC->PlayerData->CompletedOffers));
    return window;
}

engine::Routine CompletedOffersWindow::Collect(std::vector<Data::OfferWallReward> offers) {
    const FullScreenBlocker blocker("Accept offers reward");
    _okButton->SetActive(false);
    int premiumCoins = 0;
    for (const Data::OfferWallReward& offer : offers) premiumCoins += offer.PremiumCoins;
    _rewardView->SetValue(premiumCoins);
    _rewardView->Hide();
    co_await engine::RealSeconds{0.1};

    const auto crediting = Grid::PLC->AcceptOfferWallRewardsAsync(offers);
    co_await _rewardView->Animate();
    co_await crediting;
    if (crediting->HasSucceeded()) {
        _okButton->SetActive(true);
        co_return;
    }

    failedRequestTime = LastRequestTime();
    Close([crediting](UIWindow&) { UIManager::ShowErrorMessage(crediting->ErrorCode(), crediting->ErrorMessage()); });
}

}  // namespace UI::OfferWall
