#pragma once

#include "data/items/RewardData.h"
#include "ui/framework/windows/UIWindow.h"
#include "ui/menus/rewards/AnimatedRewardView.h"

namespace UI::Notifications {

/// Shows premium coins that were granted outside a match. They are in the player's wallet already.
class RewardWindow : public UIWindow {
public:
    static RewardWindow& Show(const Data::RewardData& reward);
    void Init(const Data::RewardData& reward) { Start(Present(reward.PremiumCoins)); }

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_okButton", &RewardWindow::_okButton);
        v("_premiumCoins", &RewardWindow::_premiumCoins);
    }

private:
    engine::Routine Present(int premiumCoins);

    engine::Ref<engine::SceneObject> _okButton;
    engine::Ref<AnimatedRewardView> _premiumCoins;
};

}  // namespace UI::Notifications
