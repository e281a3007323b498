#pragma once

#include <span>

#include "core/util/Axis.h"
#include "engine/math/Math.h"

/// Small functions for vectors. Angles are degrees.
namespace Vector3Utils {

/// The direction from `start` to `end` with the length 1, turned by these Euler angles.
glm::vec3 CalculateDirection(glm::vec3 start, glm::vec3 end, glm::vec3 eulerAngles);

/// The angle between the two. It is negative if one turns left from `a` to `b`.
inline float AngleY(glm::vec3 a, glm::vec3 b) {
    return engine::SignedAngle(a, b, engine::Direction::Up);
}

/// The Euler angles of the shortest rotation from one direction to the other.
glm::vec3 Angle(glm::vec3 from, glm::vec3 to);

/// Uses the even-odd rule. Points on a left or lower edge are inside, points on a right or upper edge are not.
bool IsInsidePolygon(std::span<const glm::vec2> corners, glm::vec2 point);

inline bool IsNaNOrInfinity(glm::vec3 v) {
    return !engine::IsFinite(v);
}
bool Approximately(glm::vec3 a, glm::vec3 b);

/// (x, z), because the ground is the only plane that the game needs.
inline glm::vec2 GetVector2(glm::vec3 v, Axis /*normal*/ = Axis::Y) {
    return {v.x, v.z};
}
inline glm::vec3 GetVectorWithY(glm::vec3 v, float y) {
    return engine::WithY(v, y);
}

/// Rounds each component towards zero, to three decimals.
glm::vec3 Round(glm::vec3 v);

/// The sign of each component: -1, 0 or 1.
glm::vec3 CellToOne(glm::vec3 v);

}  // namespace Vector3Utils
