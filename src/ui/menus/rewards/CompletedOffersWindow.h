#pragma once

#include "data/profile/PlayerData.h"
#include "ui/framework/windows/UIWindow.h"
#include "ui/menus/rewards/AnimatedRewardView.h"

namespace UI::OfferWall {

/// Collects the premium coins of the offers that the player has completed on the offer wall.
class CompletedOffersWindow : public UIWindow {
public:
    /// Whether offers wait to be collected. After a failure this is false until the inbox has been polled again.
    static bool IsDue();
    /// Opens over the other windows, without closing them.
    static CompletedOffersWindow& Show();

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_okButton", &CompletedOffersWindow::_okButton);
        v("_rewardView", &CompletedOffersWindow::_rewardView);
    }

private:
    engine::Routine Collect(std::vector<Data::OfferWallReward> offers);

    engine::Ref<engine::SceneObject> _okButton;
    engine::Ref<AnimatedRewardView> _rewardView;
};

}  // namespace UI::OfferWall
