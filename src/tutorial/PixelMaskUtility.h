#pragma once

#include <optional>

#include "ui/framework/masks/RectBorder.h"

/// Tells where on the court a point of the screen lies, for lessons that let only a part of it take touches.
class PixelMaskUtility {
public:
    /// On the ground; none above the horizon and without a camera.
    static std::optional<glm::vec3> ScreenToWorld(glm::vec2 screenPosition);

    /// In the area's box after it has been widened by the border.
    static bool IsPointInArea(const Area& area, glm::vec2 screenPosition, RectBorder border = {});
    static bool IsPointInArea(const Area& area, glm::vec3 position, RectBorder border);
};
