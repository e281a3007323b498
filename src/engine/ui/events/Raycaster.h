#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/ui/events/PointerEvent.h"

namespace engine {

/// Finds what lies under a pointer. The event system asks every enabled one.
class Raycaster : public Component {
public:
    /// Appends what it finds under this pixel, leaving out whatever does not pass EventSystem::PointerFilter.
    virtual void Raycast(glm::vec2 screen, std::vector<PointerHit>& hits) = 0;

protected:
    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace engine
