#include "ui/framework/masks/RectBorder.h"

#include "engine/math/Math.h"
#include "match/physics/court/Area.h"

std::array<glm::vec3, 4> RectBorder::Around(std::span<const glm::vec3> points) const {
    glm::vec3 low(engine::Infinity), high(-engine::Infinity);
    for (const glm::vec3& point : points) {
        low = glm::min(low, point);
        high = glm::max(high, point);
    }
    const float left = low.x - Left, right = high.x + Right, near = low.z - Bottom, far = high.z + Top;
    return {{{left, 0, near}, {left, 0, far}, {right, 0, far}, {right, 0, near}}};
}

std::vector<glm::vec3> CornersOf(const Area& area) {
    std::vector<glm::vec3> corners;
    for (const AreaPoint* point : area.AreaPoints) corners.push_back(point->Position());
    return corners;
}
