#pragma once

#include <optional>

#include "ui/framework/masks/RectBorder.h"

/// Tells which point of the court lies at a point of the screen, for lessons that let only a part of the court take
/// touches.
class PixelMaskUtility {
public:
    /// The point on the ground; none above the horizon, and without a camera.
    static std::optional<glm::vec3> ScreenToWorld(glm::vec2 screenPosition);

    /// Whether the point lies in the area's box, widened by the border.
    static bool IsPointInArea(const Area& area, glm::vec2 screenPosition, RectBorder border = {});
    static bool IsPointInArea(const Area& area, glm::vec3 position, RectBorder border);
};
