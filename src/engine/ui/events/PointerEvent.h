#pragma once

#include <glm/glm.hpp>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace engine {

/// What lies under a pointer.
struct PointerHit {
    Ref<SceneObject> Object;  // none: nothing
    float Distance = 0;
    glm::vec3 WorldPoint, Normal;

    // What lies on top: the higher root, in it the higher canvas, in that the later graphic, then the nearer thing.
    int RootOrder = 0, SortingOrder = 0, Depth = 0;
};

/// A mouse button or a finger.
struct PointerEvent {
    int Id = 0, Button = 0;          // constant from press to release; button 0 is the primary one
    glm::vec2 Screen, Moved, Wheel;  // pixels from the lower left, and notches; also without a hit
    glm::vec2 PressScreen;
    PointerHit Now, Press;
    std::vector<Ref<SceneObject>> Hovered;  // the hit object and all above it

    bool IsPrimary() const { return Button == 0; }
};

}  // namespace engine
