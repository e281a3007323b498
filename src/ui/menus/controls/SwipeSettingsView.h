#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Toggle;
}

/// The player's two switches for swipes: whether the trace of a swipe is drawn, and whether a shaky swipe is
/// straightened.
class SwipeSettingsView : public engine::Component {
public:
    template <class V> static void Fields(V& v) {
        v("_swipeVisualizationToggle", &SwipeSettingsView::_swipeVisualizationToggle);
        v("_swipeFilteringToggle", &SwipeSettingsView::_swipeFilteringToggle);
        v("OnSwipeVisualizationToggle", &SwipeSettingsView::OnSwipeVisualizationToggle);
        v("OnSwipeFiletringToggle", &SwipeSettingsView::OnSwipeFiletringToggle);
    }

protected:
    void OnEnable() override;

private:
    void OnSwipeVisualizationToggle(bool isOn);
    void OnSwipeFiletringToggle(bool isOn);

    engine::Ref<engine::Toggle> _swipeVisualizationToggle, _swipeFilteringToggle;
};
