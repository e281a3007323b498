#pragma once

#include "engine/ui/CanvasContent.h"
#include "engine/ui/events/Raycaster.h"

namespace engine {

/// Lets the graphics of the root canvas beside it take the pointer, those of the canvases inside it included.
class GraphicRaycaster : public Raycaster {
public:
    void Raycast(glm::vec2 screen, std::vector<PointerHit>& hits) override;

private:
    bool IsHit(const PlacedGraphic& placed, glm::vec2 pixel, bool isSeenFromBehind) const;

    CanvasContent _content;
};

}  // namespace engine
