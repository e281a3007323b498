#pragma once

#include "engine/ui/graphics/Text.h"
#include "profile/achievements/CareerAchievements.h"
#include "ui/menus/notifications/PrizeCounters.h"

namespace UI::Notifications {

/// Names the achievements that a match, a season or a tournament has completed. Their rewards are handed over with the
/// match's own or with the prize, and counted there, so that nobody has to look for them: <EarnedAchievements/>.
class EarnedAchievementsView : public engine::Component {
public:
    using List = std::vector<const Achievements::Achievement*>;

    void Hide() const { Object().SetActive(false); }
    /// Claims the rewards for this finish, and for what the player has completed since the last match began, and notes
    /// in `earned` for which achievements. After a match there is no finish. Those that cannot be had now wait among
    /// the player's achievements.
    static engine::Routine HandOver(Achievements::CompetitionFinish finish, List& earned);
    /// What HandOver will claim after a match.
    static List CompletedInMatch();
    static ::Data::RewardData SumOf(const List& achievements);
    static std::string Describe(const List& achievements);

    /// Adds the rewards to what `prize` shows. Does nothing if none was earned.
    engine::Routine Present(List earned, engine::Ref<PrizeCounters> prize) const;
};

}  // namespace UI::Notifications
