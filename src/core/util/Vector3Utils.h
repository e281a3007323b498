#pragma once

#include <span>

#include "core/util/Axis.h"
#include "engine/math/Math.h"

/// Small operations on vectors; angles are degrees.
namespace Vector3Utils {

/// The unit direction from `start` to `end`, turned by Euler angles.
glm::vec3 CalculateDirection(glm::vec3 start, glm::vec3 end, glm::vec3 eulerAngles);

/// The angle between the two, negative when the turn from `a` to `b` is to the left.
inline float AngleY(glm::vec3 a, glm::vec3 b) {
    return engine::SignedAngle(a, b, engine::Direction::Up);
}

/// The Euler angles of the shortest rotation from one direction to the other.
glm::vec3 Angle(glm::vec3 from, glm::vec3 to);

/// By the even-odd rule. Left and lower edges belong to the polygon, right and upper ones do not.
bool IsInsidePolygon(std::span<const glm::vec2> corners, glm::vec2 point);

inline bool IsNaNOrInfinity(glm::vec3 v) {
    return !engine::IsFinite(v);
}
bool Approximately(glm::vec3 a, glm::vec3 b);

/// (x, z): the ground is the only plane anybody asks for.
inline glm::vec2 GetVector2(glm::vec3 v, Axis /*normal*/ = Axis::Y) {
    return {v.x, v.z};
}
inline glm::vec3 GetVectorWithY(glm::vec3 v, float y) {
    return engine::WithY(v, y);
}

/// Cuts each component to thousandths, towards zero.
glm::vec3 Round(glm::vec3 v);

/// The sign of each component: -1, 0 or 1.
glm::vec3 CellToOne(glm::vec3 v);

}  // namespace Vector3Utils
