#include "engine/ui/events/DoublePress.h"

#include "engine/scene/Clock.h"

namespace engine {

void DoublePress::Begin() {
    // A press that comes while a window is being built is seen late, so this takes the earliest moment that it can
    // have had.
    _isSecondHalf = Time().Real() - Time().RealDelta() - _last.Time < Seconds;
    _before = std::exchange(_last, {.Time = Time().Real()});
}

bool DoublePress::Reaches(const SceneObject* control) {
    const bool isMeant = !_isSecondHalf || (control ? _before.Control == control : !_before.HasWorked);
    if (isMeant) {
        _last.Control = control;
        _last.HasWorked = control != nullptr;
    } else {
        _last = _before;
    }
    return isMeant;
}

}  // namespace engine
