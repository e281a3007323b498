/*
 * Geometry on vectors that keeps no state: directions and angles, a test for points in a polygon,
 * and comparison, rounding and signs by component.
 */
#include "core/util/Vector3Utils.h"

namespace Vector3Utils {

glm::vec3 CalculateDirection(glm::vec3 start, glm::vec3 end, glm::vec3 eulerAngles) {
    return engine::Normalize(engine::Euler(eulerAngles) * (end - start));
}

glm::vec3 Angle(glm::vec3 from, glm::vec3 to) {
    return engine::EulerAngles(engine::FromToRotation(from, to));
}

// Counts the edges that a ray from the point towards larger x crosses; an odd count means inside.
// In a square from (0, 0) to (2, 2), the point (1, 1) crosses only the right edge, while (-1, 1)
// crosses two.
bool IsInsidePolygon(std::span<const glm::vec2> corners, glm::vec2 point) {
    if (corners.empty()) return false;

    bool isInside = false;
    // Starting with the last corner includes the edge that closes the polygon.
    glm::vec2 previous = corners.back();
    for (const glm::vec2& corner : corners) {
        const glm::vec2 edge = previous - corner;
        // True if the ends lie on different sides of the point's height. A horizontal edge never
        // passes, which keeps the division by `edge.y` below from dividing by zero.
        const bool isLevelWithEdge = (point.y >= corner.y) != (point.y >= previous.y);
        if (isLevelWithEdge && point.x < edge.x * (point.y - corner.y) / edge.y + corner.x) isInside = !isInside;
        previous = corner;
    }
    return isInside;
}

bool Approximately(glm::vec3 a, glm::vec3 b) {
    return engine::Approximately(a.x, b.x) && engine::Approximately(a.y, b.y) && engine::Approximately(a.z, b.z);
}

// Cuts where Utils::Round rounds to the nearest: 1.2347 becomes 1.234.
glm::vec3 Round(glm::vec3 v) {
    const auto cut = [](float c) { return static_cast<float>(engine::ToInt(c * 1000)) / 1000; };
    return {cut(v.x), cut(v.y), cut(v.z)};
}

glm::vec3 CellToOne(glm::vec3 v) {
    // The comparison comes first, so that a tiny remainder near zero counts as 0 and not as a
    // direction.
    const auto sign = [](float c) { return engine::Approximately(c, 0) ? 0 : engine::Sign(c); };
    return {sign(v.x), sign(v.y), sign(v.z)};
}

}  // namespace Vector3Utils
