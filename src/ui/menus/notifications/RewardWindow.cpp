#include "ui/menus/notifications/RewardWindow.h"

#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/framework/windows/UIManager.h"

namespace UI::Notifications {

const engine::LayoutClass<RewardWindow> rewardWindowClass{"RewardWindow"};

RewardWindow& RewardWindow::Show(const Data::RewardData& reward) {
    auto& window = UIManager::Open<RewardWindow>("RewardWindow", /*closeOthers*/ true, "rewardWindow != null");
    window.Init(reward);
    return window;
}

engine::Routine RewardWindow::Present(int premiumCoins) {
    const FullScreenBlocker blocker("Accept reward");
    _okButton->SetActive(false);
    _premiumCoins->SetValue(premiumCoins);
    _premiumCoins->Hide();

    co_await engine::RealSeconds{0.1};
    co_await _premiumCoins->Animate();
    _okButton->SetActive(true);
}

}  // namespace UI::Notifications
