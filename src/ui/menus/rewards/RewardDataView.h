#pragma once

#include "data/items/RewardData.h"
#include "engine/scene/Component.h"
#include "engine/ui/graphics/Text.h"

namespace UI {

/// Shows a reward without any animation: each amount that is not 0, with its sign and its icon. Its layout has the
/// style "reward-lines".
class RewardDataView : public engine::Component {
public:
    void SetData(const Data::RewardData& reward) const;
    /// Shows every amount as its number, also 0.
    void SetPlainData(const Data::RewardData& reward) const;

    template <class V> static void Fields(V& v) {
        v("_goldLabel", &RewardDataView::_goldLabel);
        v("_premiumLabel", &RewardDataView::_premiumLabel);
        v("_skillPointsLabel", &RewardDataView::_skillPointsLabel);
    }

private:
    engine::Ref<engine::Text> _goldLabel, _premiumLabel, _skillPointsLabel;  // each in a row with its icon
};

}  // namespace UI
