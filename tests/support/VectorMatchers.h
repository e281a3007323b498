#pragma once

#include <gmock/gmock.h>

#include <glm/glm.hpp>
#include <ostream>

#include "engine/base/Format.h"

namespace glm {
template <length_t N> void PrintTo(const vec<N, float>& vector, std::ostream* out) {
    *out << engine::ToText(vector);
}
}  // namespace glm

MATCHER_P2(IsWithinDistanceOf, expected, tolerance, "is within " + engine::Format("{0} of {1}", tolerance, expected)) {
    return glm::distance(arg, expected) <= tolerance;
}

/// `EXPECT_THAT(position, IsNear(0, 1, -11))`
inline auto IsNear(glm::vec3 expected, float tolerance = 0.001f) {
    return IsWithinDistanceOf(expected, tolerance);
}
inline auto IsNear(float x, float y, float z, float tolerance = 0.001f) {
    return IsNear({x, y, z}, tolerance);
}
inline auto IsNear2(float x, float y, float tolerance = 0.001f) {
    return IsWithinDistanceOf(glm::vec2(x, y), tolerance);
}
