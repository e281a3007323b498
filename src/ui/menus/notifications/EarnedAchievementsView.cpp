#include "ui/menus/notifications/EarnedAchievementsView.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameData.h"
#include "data/rules/PlayerDataUtility.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "profile/notifications/NotificationManager.h"

namespace UI::Notifications {

const engine::LayoutClass<EarnedAchievementsView> earnedAchievementsViewClass{"EarnedAchievementsView"};

namespace {

/// After a login, the prizes that wait for their windows are missing from the player's wallet, and no other reward can
/// be compared with the server's.
bool IsAnotherPrizeWaiting() {
    return std::ranges::count_if(NotificationManager::ActiveNotifications(), [](const NotificationPtr& record) {
               return record->Type == NotificationType::LeagueEnd || record->Type == NotificationType::TournamentEnded;
           }) > 1;
}

}  // namespace

engine::Routine EarnedAchievementsView::HandOver(Achievements::CompetitionFinish finish, List& earned) {
    if (IsAnotherPrizeWaiting()) co_return;

    for (const Achievements::Achievement& achievement : Grid::Data().Achievements.Achievements) {
        if (!Achievements::CompetitionGoal::IsFor(achievement, finish) ||
            !PlayerDataUtility::IsAchievementReady(*Grid::PLC->PlayerData, achievement))
            continue;

        const auto claim = Grid::PLC->ClaimAchievementRewardAsync(achievement);
        co_await claim;
        if (claim->HasSucceeded()) earned.push_back(&achievement);
    }
}

engine::Routine EarnedAchievementsView::Present(List earned, engine::Ref<PrizeCounters> prize) const {
    if (earned.empty()) co_return;

    std::string names;
    ::Data::RewardData sum;
    for (const Achievements::Achievement* achievement : earned) {
        names += (names.empty() ? "" : ", ") + LocalizationManager::Text(achievement->LocalizationKey);
        const auto reward =
            PlayerDataUtility::AdjustXpReward(*Grid::PLC->PlayerData, achievement->Reward, /*convert*/ true);
        sum.SkillPoints += reward.SkillPoints;
        sum.Coins += reward.Coins;
        sum.PremiumCoins += reward.PremiumCoins;
    }
    Object().SetActive(true);
    Object().Get<engine::Text>()->Set(LocalizationManager::Format("leagueended.achievements", names));
    co_await prize->Add(sum);
}

}  // namespace UI::Notifications
