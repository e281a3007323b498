#pragma once

#include "profile/notifications/Notifications.h"
#include "ui/menus/notifications/NotificationWindow.h"
#include "ui/menus/rewards/RewardDataView.h"

namespace UI::Notifications {

/// Names the league into which the player has risen, and what its first three places will win. The wallet is not
/// changed.
class PromotionNotificationWindow : public NotificationWindow<::Data::Notifications::PromotionNotification> {
public:
    static PromotionNotificationWindow& Show(std::shared_ptr<::Data::Notifications::PromotionNotification> record);

    template <class V> static void Fields(V& v) {
        NotificationWindow::Fields(v);
        v("_leagueLevelLabel", &PromotionNotificationWindow::_leagueLevelLabel);
        v("_nextLeagueRewards", &PromotionNotificationWindow::_nextLeagueRewards);
    }

private:
    void OnSetData() override;

    engine::Ref<engine::Text> _leagueLevelLabel;
    std::vector<engine::Ref<RewardDataView>> _nextLeagueRewards;  // for the first, the second and the third place
};

}  // namespace UI::Notifications
