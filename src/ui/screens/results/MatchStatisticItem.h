#pragma once

#include "engine/ui/controls/Bar.h"
#include "engine/ui/graphics/Text.h"

/// One line of a match's result: what is counted, and each side's number, green for the better and red for the worse.
class MatchStatisticItem : public engine::Component {
public:
    /// With `inverse`, the smaller number is the better.
    void SetValues(std::string_view labelKey, int left, int right, bool inverse);

    template <class V> static void Fields(V& v) {
        v("_label", &MatchStatisticItem::_label);
        v("_leftValue", &MatchStatisticItem::_leftValue);
        v("_leftBackground", &MatchStatisticItem::_leftBackground);
        v("_rightValue", &MatchStatisticItem::_rightValue);
        v("_rightBackground", &MatchStatisticItem::_rightBackground);
        v("_share", &MatchStatisticItem::_share);
    }

private:
    engine::Ref<engine::Text> _label, _leftValue, _rightValue;
    engine::Ref<engine::Graphic> _leftBackground, _rightBackground;
    engine::Ref<engine::Bar> _share;  // the left side's share of both numbers
};
