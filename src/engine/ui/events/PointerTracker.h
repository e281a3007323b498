#pragma once

#include "engine/ui/events/PointerEvent.h"

namespace engine {

/// Follows one pointer and sends its events. The event system tells it what the pointer does.
class PointerTracker {
public:
    PointerTracker(int id, int button, glm::vec2 screen = {}) : _event{.Id = id, .Button = button, .Screen = screen} {}

    int Id() const { return _event.Id; }
    glm::vec2 Screen() const { return _event.Screen; }

    /// Sends nothing by itself.
    void MoveTo(glm::vec2 screen, const PointerHit& hit);

    /// Exit for what the pointer has left, enter for what it has reached.
    void Hover();
    /// Exit for all that it has entered.
    void Leave();
    void TurnWheel(glm::vec2 notches);

    void Press();
    void Drag();
    void Release();

private:
    bool HasPassedDragThreshold() const;

    PointerEvent _event;
    std::vector<Ref<SceneObject>> _entered;
    Ref<SceneObject> _pressed, _clickTaker, _dragTaker;
    bool _isDragging = false;
};

}  // namespace engine
