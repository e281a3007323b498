#include "ui/menus/notifications/EarnedAchievementsView.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameData.h"
#include "data/rules/PlayerDataUtility.h"
#include "engine/base/Strings.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "profile/notifications/NotificationManager.h"

namespace UI::Notifications {

const engine::LayoutClass<EarnedAchievementsView> earnedAchievementsViewClass{"EarnedAchievementsView"};

namespace {

/// After a login, the prizes that wait for their windows are missing from the player's wallet, and no other reward can
/// be compared with the server's.
bool IsAnotherPrizeWaiting(const Achievements::CompetitionFinish& finish) {
    const auto prizes =
        std::ranges::count_if(NotificationManager::ActiveNotifications(), [](const NotificationPtr& record) {
            return record->Type == NotificationType::LeagueEnd || record->Type == NotificationType::TournamentEnded;
        });
    return prizes > (finish.Type == Achievements::CompetitionType::None ? 0 : 1);
}

engine::Routine Claim(const Achievements::Achievement& achievement, EarnedAchievementsView::List& earned) {
    if (!PlayerDataUtility::IsAchievementReady(*Grid::PLC->PlayerData, achievement)) co_return;

    const auto claim = Grid::PLC->ClaimAchievementRewardAsync(achievement);
    co_await claim;
    if (claim->HasSucceeded()) earned.push_back(&achievement);
}

}  // namespace

engine::Routine EarnedAchievementsView::HandOver(Achievements::CompetitionFinish finish, List& earned) {
    if (IsAnotherPrizeWaiting(finish)) co_return;

    for (const Achievements::Achievement& achievement : Grid::Data().Achievements.Achievements) {
        if (Achievements::CompetitionGoal::IsFor(achievement, finish)) co_await Claim(achievement, earned);
    }
    // A reward may bring a new level, which completes another.
    for (std::size_t next = 0; next < CompletedInMatch().size(); ++next)
        co_await Claim(*CompletedInMatch()[next], earned);
}

EarnedAchievementsView::List EarnedAchievementsView::CompletedInMatch() {
    List completed = Grid::PLC->AchievementController.CompletedLately();
    std::erase_if(completed, [](const auto* each) { return each->Kind == "CompleteCompetitionAchievement"; });
    return completed;
}

::Data::RewardData EarnedAchievementsView::SumOf(const List& achievements) {
    ::Data::RewardData sum;
    for (const Achievements::Achievement* achievement : achievements) {
        const ::Data::RewardData reward =
            PlayerDataUtility::AdjustXpReward(*Grid::PLC->PlayerData, achievement->Reward, /*convert*/ true);
        sum.SkillPoints += reward.SkillPoints;
        sum.Coins += reward.Coins;
        sum.PremiumCoins += reward.PremiumCoins;
    }
    return sum;
}

std::string EarnedAchievementsView::Describe(const List& achievements) {
    std::string names;
    for (const Achievements::Achievement* achievement : achievements) {
        // A line may end only between two of them.
        const std::string name = LocalizationManager::Text(achievement->LocalizationKey);
        names += (names.empty() ? "" : ", ") + engine::ReplaceAll(name, " ", "\u00A0");
    }
    const bool areSeveral = achievements.size() > 1;
    return LocalizationManager::Format(areSeveral ? "leagueended.achievements.several" : "leagueended.achievements",
                                       names);
}

engine::Routine EarnedAchievementsView::Present(List earned, engine::Ref<PrizeCounters> prize) const {
    if (earned.empty()) co_return;

    Object().SetActive(true);
    Object().Get<engine::Text>()->Set(Describe(earned));
    co_await prize->Add(SumOf(earned));
}

}  // namespace UI::Notifications
