#pragma once

#include "engine/math/Math.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// Keeps the second half of a double press away from what the first half has brought. It follows one thing that
/// presses, such as the mouse. Whoever presses on and on is heard again after a moment.
class DoublePress {
public:
    static constexpr double Seconds = 0.5;  // desktops take two clicks within them for one double click

    /// A press has begun.
    void Begin();
    /// Whether this press may work the control; none stands for what takes no clicks, such as the court in a match,
    /// which feels each of several quick presses.
    bool Reaches(const SceneObject* control);
    /// What the latest meant press has worked; none also if that is forgotten or gone.
    const SceneObject* Control() const { return _last.Control.Get(); }
    /// The control may now stand for something else, as when "Buy" becomes "Play here".
    void ForgetControl() { _last.Control = nullptr; }
    /// The player has aimed anew, so the next press is meant.
    void Forget() { *this = {}; }

private:
    struct Press {
        double Time = -Infinity;
        Ref<const SceneObject> Control;  // none: it has worked no control, or one that is now forgotten or gone
        bool HasWorked = false;
    };

    Press _last, _before;
    bool _isSecondHalf = false;
};

}  // namespace engine
