#pragma once

#include "engine/ui/graphics/Text.h"
#include "profile/achievements/CareerAchievements.h"
#include "ui/menus/notifications/PrizeCounters.h"

namespace UI::Notifications {

/// Names the achievements that the end of a season or a tournament has completed. Their rewards are handed over with
/// the prize, so that nobody has to look for them: <EarnedAchievements/>.
class EarnedAchievementsView : public engine::Component {
public:
    using List = std::vector<const Achievements::Achievement*>;

    void Hide() const { Object().SetActive(false); }
    /// Claims the rewards and notes in `earned` for which achievements. Those that cannot be had now wait among the
    /// player's achievements.
    static engine::Routine HandOver(Achievements::CompetitionFinish finish, List& earned);
    /// Adds the rewards to what `prize` shows. Does nothing if none was earned.
    engine::Routine Present(List earned, engine::Ref<PrizeCounters> prize) const;
};

}  // namespace UI::Notifications
