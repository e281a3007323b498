#pragma once

#include <glm/glm.hpp>

#include "engine/base/Enum.h"

namespace engine {

enum class Axis { X, Y };

constexpr Axis Across(Axis axis) {
    return axis == Axis::X ? Axis::Y : Axis::X;
}

template <class T> constexpr T& Along(glm::vec<2, T>& vector, Axis axis) {
    return axis == Axis::X ? vector.x : vector.y;
}
template <class T> constexpr T Along(const glm::vec<2, T>& vector, Axis axis) {
    return axis == Axis::X ? vector.x : vector.y;
}

/// Where something stands in more room than it needs. Start is left or top.
enum class Align { Start, Center, End, Stretch };
ENUM_NAMES(Align, Start, Center, End, Stretch)

}  // namespace engine
