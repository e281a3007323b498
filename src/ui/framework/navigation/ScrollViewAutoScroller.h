#pragma once

#include "engine/ui/controls/ScrollView.h"

namespace UI {

/// Makes the scroll view beside it jump to the control that the gamepad has selected. A plain scroll view does that by
/// itself, but glides.
class ScrollViewAutoScroller : public engine::Component {
public:
    /// Scrolls there in the next frame in which a gamepad leads.
    void SctollTo(engine::RectTransform& target) { _targetRectTransform = &target; }

    template <class V> static void Fields(V& v) {
        v("_scrollRect", &ScrollViewAutoScroller::_scrollRect, engine::MayBeAbsent);
    }

private:
    void OnFrame() override;

    engine::Ref<engine::ScrollView> _scrollRect;
    engine::Ref<engine::RectTransform> _targetRectTransform;
};

/// Scrolls just so far that the target, and half the gap to its neighbour, can be seen.
void ScrollIntoView(engine::ScrollView& view, const engine::RectTransform& target, engine::Axis axis);

}  // namespace UI
