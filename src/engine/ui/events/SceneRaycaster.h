#pragma once

#include <cstdint>

#include "engine/ui/events/Raycaster.h"

namespace engine {

/// Finds the nearest ten ClickBodies through the camera beside it, else through the main one. They lie below every
/// canvas of the screen.
class SceneRaycaster : public Raycaster {
public:
    /// The layers that can be hit, among those that the camera draws and the one of the click bodies.
    std::uint32_t EventMask = ~0u;

    void Raycast(glm::vec2 screen, std::vector<PointerHit>& hits) override;
};

}  // namespace engine
