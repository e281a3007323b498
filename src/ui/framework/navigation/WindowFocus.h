#pragma once

#include <vector>

#include "engine/base/Ref.h"

class UIWindow;

namespace engine {
class SceneObject;
class Selectable;
}  // namespace engine

namespace UI {

struct WindowEventArgs;

/// Gives gamepad and keyboard a control to begin at, so that no window has to: when the topmost window changes, or
/// when nothing usable is selected, it selects a control in the topmost window. In a window that is on top again it
/// selects the control that was selected there last.
/// The UIManager owns it.
class WindowFocus {
public:
    /// Called once a frame, before the selected control gets moves and submits.
    void Update();

    void OnWindowOpened(const WindowEventArgs& opened);

    /// The control that has select-by-default, or else the first one below the header, or else the first one at all.
    static engine::Selectable* FirstControlOf(const engine::SceneObject& window);

    /// An arrow, or a Return that no button has taken.
    static bool IsNavigationKeyDown();

private:
    void Remember(engine::SceneObject& selected);
    engine::Selectable* ControlToResumeAt(const UIWindow& window) const;

    engine::Ref<UIWindow> _top;
    std::vector<engine::Ref<engine::SceneObject>> _lastSelected;  // one for each open window at most
};

}  // namespace UI
