#include "core/util/Geometry.h"

namespace Geometry {
namespace {

template <class Point> Point FootOfPerpendicular(Point point, Point a, Point b) {
    const Point along = b - a;
    return a + engine::Normalize(along) * (dot(along, point - a) / glm::length(along));
}

bool LiesBetween(glm::vec2 point, glm::vec2 a, glm::vec2 b) {
    return floatLessOrEqual(dot(a - point, b - point), 0);
}

}  // namespace

glm::vec2 rotate(glm::vec2 v, float angle) {
    const auto [sine, cosine] = engine::SimMath::SinCos(angle);
    return v * cosine + rotate90(v) * sine;
}

glm::vec3 rotateByAxis(glm::vec3 v, glm::vec3 axis, float angle) {
    axis = engine::Normalize(axis);
    const auto [sine, cosine] = engine::SimMath::SinCos(angle);
    return v * cosine + cross(axis, v) * sine + axis * dot(axis, v) * (1 - cosine);
}

float distPoint2Line(glm::vec2 point, glm::vec2 a, glm::vec2 b) {
    return std::abs(cross(point - a, point - b)) / glm::distance(a, b);
}

glm::vec2 project2line(glm::vec2 point, glm::vec2 a, glm::vec2 b) {
    return FootOfPerpendicular(point, a, b);
}

bool isOnLine(glm::vec2 point, glm::vec2 a, glm::vec2 b) {
    return floatEqual(cross(a - point, b - point), 0);
}

bool isInSegment(glm::vec2 point, glm::vec2 a, glm::vec2 b) {
    return isOnLine(point, a, b) && LiesBetween(point, a, b);
}

glm::vec2 project2segment(glm::vec2 point, glm::vec2 a, glm::vec2 b) {
    // isInSegment cannot be used: on a slanted segment of a few metres, rounding alone puts the point beside the line.
    const glm::vec2 foot = project2line(point, a, b);
    if (LiesBetween(foot, a, b)) return foot;
    return engine::SqrLength(point - a) < engine::SqrLength(point - b) ? a : b;
}

glm::vec3 getPerpendicular(glm::vec3 a, glm::vec3 b, glm::vec3 point) {
    return FootOfPerpendicular(point, a, b);
}

glm::vec3 extendVector(glm::vec3 a, glm::vec3 b, float length) {
    return b + engine::Normalize(b - a) * length;
}

glm::vec2 intersectionWithZeroY(const engine::Ray& ray) {
    constexpr float FarAway = 1e10f;

    if (std::abs(ray.Direction.y) < 0.0001f) return {FarAway, FarAway};
    return toVector2(ray.Origin - ray.Direction * (ray.Origin.y / ray.Direction.y));
}

bool isCollinear(glm::vec3 a, glm::vec3 b) {
    return floatEqual(glm::length(cross(a, b)), 0);
}

bool IsInCircle(float centerX, float centerY, float radius, float x, float y) {
    return engine::Square(centerX - x) + engine::Square(centerY - y) <= engine::Square(radius);
}

}  // namespace Geometry
