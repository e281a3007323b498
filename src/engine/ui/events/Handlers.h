#pragma once

#include "engine/ui/events/PointerEvent.h"

// A component takes an event by deriving from its handler. Except for hovering there is one taker: the nearest object
// from the hit, or from the selection, upwards that has such a component enabled.

namespace engine {

/// For the hit object and all above it. The exit also comes when the object is hidden.
struct HoverHandler {
    virtual ~HoverHandler() = default;
    virtual void OnPointerEnter(const PointerEvent&) {}
    virtual void OnPointerExit(const PointerEvent&) {}
};

struct PressHandler {
    virtual ~PressHandler() = default;
    virtual void OnPointerDown(const PointerEvent&) {}
    /// Wherever the pointer is by then, and also when another object's drag takes the press away.
    virtual void OnPointerUp(const PointerEvent&) {}
};

/// Press and release have found the same taker.
struct ClickHandler {
    virtual ~ClickHandler() = default;
    virtual void OnPointerClick(const PointerEvent&) = 0;
};

/// The taker above the press, wherever the pointer goes.
struct DragHandler {
    virtual ~DragHandler() = default;
    /// Whether the drag begins with the first pixel, instead of after the threshold that lets a list be tapped.
    virtual bool WantsEveryMove() const { return false; }
    /// Called at the press, which may yet turn out to be a tap.
    virtual void OnDragPossible(const PointerEvent&) {}
    virtual void OnDragBegin(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent&) {}
    virtual void OnDragEnd(const PointerEvent&) {}
};

struct WheelHandler {
    virtual ~WheelHandler() = default;
    virtual void OnWheel(const PointerEvent&) = 0;
};

struct SelectionHandler {
    virtual ~SelectionHandler() = default;
    virtual void OnSelect() {}
    virtual void OnDeselect() {}
};

enum class MoveDirection { Left, Right, Up, Down };

/// Left stick, directional pad and arrow keys; for the selected object only.
struct MoveHandler {
    virtual ~MoveHandler() = default;
    virtual void OnMove(MoveDirection) = 0;
};

/// Action button 1 and Return; for the selected object only.
struct SubmitHandler {
    virtual ~SubmitHandler() = default;
    virtual void OnSubmit() = 0;
};

/// Action button 2 and Escape. Where it has a taker the input counts as taken, so that no window closes.
struct CancelHandler {
    virtual ~CancelHandler() = default;
    virtual void OnCancel() = 0;
};

/// The object's first enabled component that is a Handler.
template <class Handler> Handler* HandlerOn(const SceneObject& object) {
    for (Component& component : object.Components()) {
        auto* handler = dynamic_cast<Handler*>(&component);
        if (handler && component.IsActiveAndEnabled()) return handler;
    }
    return nullptr;
}

template <class Handler> SceneObject* NearestTaker(SceneObject* object) {
    while (object && !HandlerOn<Handler>(*object)) object = object->Parent();
    return object;
}

/// Calls every enabled Handler of the object, also if the object has just been hidden. None is passed over.
template <class Handler, class... Parameters, class... Arguments>
void Deliver(const Ref<SceneObject>& object, void (Handler::*method)(Parameters...), const Arguments&... arguments) {
    if (!object) return;
    for (Component& component : object->Components()) {
        auto* handler = dynamic_cast<Handler*>(&component);
        if (handler && component.IsEnabled()) Guarded([&] { (handler->*method)(arguments...); });
    }
}

}  // namespace engine
