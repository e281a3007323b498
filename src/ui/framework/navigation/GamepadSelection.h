#pragma once

#include "engine/ui/controls/Selectable.h"
#include "match/input/gamepad/GamepadKey.h"
#include "ui/framework/navigation/IInputProcessor.h"

namespace engine {
class Image;
}

namespace UI {

class ScrollViewAutoScroller;

/// Stands beside a control at which the gamepad should begin, or which needs more than the white ring of its style:
/// another input layer, a highlight of its own, or editing as soon as it is reached. Other controls do not need it.
class GamepadSelection : public engine::Component, public IInputProcessor, public engine::SelectionHandler {
public:
    /// The control is selected when a gamepad leads and no usable control is selected. A window also begins here.
    bool SelectByDefault = false;

    engine::Selectable& Target() const { return *engine::Ref(Object().Get<engine::Selectable>()); }
    int Priority() const { return _priority; }

    bool ProcessInput() override;
    void OnSelect() override;
    void OnDeselect() override;

    template <class V> static void Fields(V& v) {
        v("select-by-default", &GamepadSelection::SelectByDefault);
        v("use-disabled-navigation", &GamepadSelection::_useDisabledNavigation);
        v("selection-layer", &GamepadSelection::_priority);
        v("auto-scroller", &GamepadSelection::_autoScroller, engine::MayBeAbsent);
        v("Selection", &GamepadSelection::_selectionHighlightImage, engine::MayBeAbsent);
    }

protected:
    void OnEnable() override;
    void OnDisable() override;
    void OnApplicationPause(bool paused) override;

private:
    void OnFrame() override;

    bool MayTakeSelection() const;
    void ShowHighlight() const;
    void CloseOpenDropdown() const;

    bool _useDisabledNavigation = false;
    int _priority = InputLayer::Screens;
    engine::Ref<ScrollViewAutoScroller> _autoScroller;
    engine::Ref<engine::Image> _selectionHighlightImage;
    bool _isSelected = false;
};

}  // namespace UI
