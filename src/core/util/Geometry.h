#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Math.h"

/// Points, lines and segments. Numbers that differ very little count as equal. Angles are radians; a 2D point is (x, z)
/// on the ground.
namespace Geometry {

inline constexpr float EPSILON = 0.000001f;

inline bool floatEqual(float a, float b) {
    return std::abs(a - b) < EPSILON;
}
inline bool floatLess(float a, float b) {
    return a < b && !floatEqual(a, b);
}
inline bool floatGreater(float a, float b) {
    return floatLess(b, a);
}
inline bool floatLessOrEqual(float a, float b) {
    return a < b || floatEqual(a, b);
}
inline bool floatGreaterOrEqual(float a, float b) {
    return floatLessOrEqual(b, a);
}

/// 0 for a negative number.
inline float mySqrt(float a) {
    return a < 0 ? 0 : std::sqrt(a);
}
constexpr float toDegrees(float radians) {
    return radians * 180 / engine::Pi;
}
constexpr float toRadians(float degrees) {
    return degrees / 180 * engine::Pi;
}

using glm::cross;
using glm::dot;
inline float cross(glm::vec2 l, glm::vec2 r) {
    return l.x * r.y - l.y * r.x;
}
inline float Cross(glm::vec2 l, glm::vec2 r) {
    return cross(l, r);
}
inline float Multiply(glm::vec2 l, glm::vec2 r) {
    return dot(l, r);
}

inline glm::vec2 toVector2(glm::vec3 v) {
    return {v.x, v.z};
}
inline glm::vec3 toVector3(glm::vec2 v, float y = 0) {
    return {v.x, y, v.y};
}

/// A positive angle turns from +x towards the second axis.
inline glm::vec2 rotate90(glm::vec2 v) {
    return {-v.y, v.x};
}
glm::vec2 rotate(glm::vec2 v, float angle);
glm::vec3 rotateByAxis(glm::vec3 v, glm::vec3 axis, float angle);

/// From 0 to pi. If one of the vectors is zero, the result is a right angle.
template <glm::length_t N> float angle(engine::Vector<N> a, engine::Vector<N> b) {
    return engine::SimMath::Acos(engine::Clamp(dot(engine::Normalize(a), engine::Normalize(b)), -1, 1));
}

// For the line, or the segment, through `a` and `b`.
float distPoint2Line(glm::vec2 point, glm::vec2 a, glm::vec2 b);
glm::vec2 project2line(glm::vec2 point, glm::vec2 a, glm::vec2 b);
bool isOnLine(glm::vec2 point, glm::vec2 a, glm::vec2 b);
bool isInSegment(glm::vec2 point, glm::vec2 a, glm::vec2 b);
glm::vec2 project2segment(glm::vec2 point, glm::vec2 a, glm::vec2 b);
/// The point of the line through `a` and `b` that is nearest to `point`.
glm::vec3 getPerpendicular(glm::vec3 a, glm::vec3 b, glm::vec3 point);
/// The point that lies `length` beyond `b`, seen from `a`.
glm::vec3 extendVector(glm::vec3 a, glm::vec3 b, float length);

/// Where the line of the ray meets the ground. For a horizontal ray, the result is (1e10, 1e10).
glm::vec2 intersectionWithZeroY(const engine::Ray& ray);
bool isCollinear(glm::vec3 a, glm::vec3 b);
bool IsInCircle(float centerX, float centerY, float radius, float x, float y);

}  // namespace Geometry
