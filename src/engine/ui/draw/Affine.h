#pragma once

#include "engine/math/Rect.h"

namespace engine {

/// Moves, scales and turns points of a plane.
struct Affine {
    glm::mat2 Linear{1};
    glm::vec2 Offset;

    glm::vec2 operator()(glm::vec2 point) const { return Linear * point + Offset; }

    /// Moves points first by `inner`, then by this.
    Affine operator*(const Affine& inner) const { return {Linear * inner.Linear, (*this)(inner.Offset)}; }

    Affine Inverse() const {
        const glm::mat2 inverse = glm::inverse(Linear);
        return {inverse, -(inverse * Offset)};
    }

    /// The upright rectangle round the moved corners.
    Rect Around(const Rect& rect) const {
        const glm::vec2 center = (*this)(rect.Center());
        const glm::vec2 half = (glm::abs(Linear[0]) * rect.Width + glm::abs(Linear[1]) * rect.Height) / 2.0f;
        return Rect::FromMinMax(center - half, center + half);
    }

    /// Whether it neither turns, mirrors nor stretches.
    bool IsUniform() const {
        return Linear[0].y == 0 && Linear[1].x == 0 && Linear[0].x == Linear[1].y && Linear[0].x > 0;
    }
    float LargestScale() const { return glm::max(glm::length(Linear[0]), glm::length(Linear[1])); }
};

}  // namespace engine
