#pragma once

#include <vector>

#include "engine/base/Ref.h"

class UIWindow;

namespace engine {
class SceneObject;
class Selectable;
}  // namespace engine

namespace UI {

/// Gives gamepad and arrow keys a control to begin at, so that no window has to: the selection goes into the topmost
/// window when that changes or when nothing usable is selected, and returns to where it was in the window below.
/// The UIManager owns it.
class WindowFocus {
public:
    /// Once a frame, before the selected control gets moves and submits.
    void Update();

    /// The control that says select-by-default, else the first one below the header, else the first one at all.
    static engine::Selectable* FirstControlOf(const engine::SceneObject& window);

private:
    void Remember(engine::SceneObject& selected);
    engine::Selectable* ControlToResumeAt(const UIWindow& window) const;

    engine::Ref<UIWindow> _top;
    std::vector<engine::Ref<engine::SceneObject>> _lastSelected;  // one for each open window at most
};

}  // namespace UI
