#include "engine/math/Bounds.h"

#include <algorithm>
#include <limits>

namespace engine {

std::optional<float> Bounds::Raycast(const Ray& ray) const {
    float enter = 0;
    float leave = std::numeric_limits<float>::infinity();
    for (int axis = 0; axis < 3; ++axis) {
        const float toMin = Min[axis] - ray.Origin[axis];
        const float toMax = Max[axis] - ray.Origin[axis];
        const float pace = ray.Direction[axis];
        if (pace == 0) {
            if (toMin > 0 || toMax < 0) return std::nullopt;
            continue;
        }
        enter = std::max(enter, (pace > 0 ? toMin : toMax) / pace);
        leave = std::min(leave, (pace > 0 ? toMax : toMin) / pace);
    }
    return enter <= leave ? std::optional(enter) : std::nullopt;
}

Bounds Bounds::Transformed(const glm::mat4& matrix) const {
    const glm::vec3 center(matrix * glm::vec4(Center(), 1));
    glm::vec3 extents(0);
    for (int axis = 0; axis < 3; ++axis) extents += glm::abs(glm::vec3(matrix[axis])) * Extents()[axis];
    return {center - extents, center + extents};
}

}  // namespace engine
