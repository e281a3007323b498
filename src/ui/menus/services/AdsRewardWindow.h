#pragma once

#include "engine/ui/graphics/Text.h"
#include "ui/framework/windows/UIWindow.h"

struct AdvertisementOffer;

enum class AdsResult { Failed, Skipped, Finished };

namespace UI {

/// Tells how the videos of an offer have ended. AdsManager has already added the reward to the wallet.
class AdsRewardWindow : public UIWindow {
public:
    /// `offer` may be none unless the result is Finished.
    static AdsRewardWindow& Show(const AdvertisementOffer* offer, AdsResult result, bool closeOthers);

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_messageLabel", &AdsRewardWindow::_messageLabel);
        v("_reward", &AdsRewardWindow::_reward);
        v("_rewardLabel", &AdsRewardWindow::_rewardLabel);
        v("_buttonText", &AdsRewardWindow::_buttonText);
    }

private:
    void Init(const AdvertisementOffer* offer, AdsResult result);

    engine::Ref<engine::Text> _messageLabel, _rewardLabel, _buttonText;
    engine::Ref<engine::SceneObject> _reward;  // contains the coin and the amount
};

}  // namespace UI
