#pragma once

#include <array>
#include <glm/glm.hpp>
#include <span>
#include <vector>

class Area;

/// By how many metres a rectangle of the court is widened on each side. Top is the far side.
struct RectBorder {
    float Left = 0, Right = 0, Top = 0, Bottom = 0;

    /// The widened rectangle round these points, on the ground: near left, far left, far right, near right.
    std::array<glm::vec3, 4> Around(std::span<const glm::vec3> points) const;
};

std::vector<glm::vec3> CornersOf(const Area& area);
