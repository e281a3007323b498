#pragma once

#include "engine/ui/UiComponent.h"
#include "engine/ui/events/Handlers.h"

/// Hands a drag that leaves its button to the court: a swipe may begin beside the player, wherever that is. The button
/// is then not pressed.
class SwipeFromButton : public engine::UiComponent, public engine::DragHandler {
public:
    void OnDrag(const engine::PointerEvent& pointer) override;
    void OnDragEnd(const engine::PointerEvent& pointer) override;

private:
    bool _isSwipe = false;
};
