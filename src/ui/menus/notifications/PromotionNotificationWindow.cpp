#include "ui/menus/notifications/PromotionNotificationWindow.h"

#include "competition/league/LeagueController.h"
#include "data/rules/PlayerDataUtility.h"
#include "engine/ui/files/LayoutClass.h"

namespace UI::Notifications {

const engine::LayoutClass<PromotionNotificationWindow> promotionWindowClass{"PromotionNotificationWindow"};

PromotionNotificationWindow& PromotionNotificationWindow::Show(
    std::shared_ptr<::Data::Notifications::PromotionNotification> record) {
    return OpenWith<PromotionNotificationWindow>("PromotionNotificationWindow", std::move(record),
                                                 "Cannot open PromotionNotificationWindow");
}

void PromotionNotificationWindow::OnSetData() {
    const std::int32_t level = Data().LeagueLevel;
    _leagueLevelLabel->Set(PlayerDataUtility::GetLocalizedLeagueLevelName(level));

    std::int32_t place = 1;
    for (const engine::Ref<RewardDataView>& view : _nextLeagueRewards) {
        const auto reward = LeagueController::GetLeagueReward(level, place++, level, /*isFreeToPlay*/ false);
        view->SetPlainData({reward.SkillPoints, reward.Coins, reward.PremiumCoins});
    }
}

}  // namespace UI::Notifications
