#pragma once

#include "engine/ui/graphics/Text.h"

namespace Data {
struct LeagueReward;
}

namespace UI::Controls {

/// The coins and skill points of a league reward in one line: <Rewards/>.
class RewardView : public engine::Component {
public:
    /// Hides itself when the reward has neither coins nor skill points, even if it has premium coins.
    void SetData(const Data::LeagueReward& reward);

    template <class V> static void Fields(V& v) {
        v("_premiumView", &RewardView::_premiumView, engine::MayBeAbsent);
        v("_goldView", &RewardView::_goldView, engine::MayBeAbsent);
        v("_expView", &RewardView::_expView, engine::MayBeAbsent);
    }

private:
    engine::Ref<engine::SceneObject> _premiumView, _goldView, _expView;  // each has one label in it
};

}  // namespace UI::Controls
