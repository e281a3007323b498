#pragma once

#include <optional>

#include "engine/scene/Component.h"
#include "engine/ui/events/Handlers.h"

/// Lets the mouse push its object over the ground with the left button and turn it with the right one. The object needs
/// a ClickBody. It is for the markers of the free practice and of the developers' tools.
class DragController : public engine::Component, public engine::DragHandler {
public:
    /// Whether the object can be dragged: from the start of a free practice until a match ends.
    bool IsUpdatePosition = false;

    bool WantsEveryMove() const override { return true; }
    void OnDrag(const engine::PointerEvent& pointer) override;

protected:
    void OnEnable() override;

private:
    std::optional<glm::vec3> _oldPos;
};
