#pragma once

#include <glm/glm.hpp>

namespace engine {

/// An upright rectangle: its corner with the lowest coordinates, and its size.
struct Rect {
    float X = 0, Y = 0, Width = 0, Height = 0;

    static constexpr Rect FromMinMax(glm::vec2 min, glm::vec2 max) {
        return {min.x, min.y, max.x - min.x, max.y - min.y};
    }

    constexpr glm::vec2 Min() const { return {X, Y}; }
    constexpr glm::vec2 Max() const { return {X + Width, Y + Height}; }
    constexpr glm::vec2 Size() const { return {Width, Height}; }
    constexpr glm::vec2 Center() const { return {X + Width / 2, Y + Height / 2}; }
    constexpr bool IsEmpty() const { return !(Width > 0 && Height > 0); }

    /// The low edges belong to it and the high ones do not, so neighbours share no point.
    constexpr bool Contains(glm::vec2 point) const {
        return point.x >= X && point.x < X + Width && point.y >= Y && point.y < Y + Height;
    }
    bool Overlaps(const Rect& other) const { return !Intersection(other).IsEmpty(); }

    /// Empty when the two do not overlap.
    Rect Intersection(const Rect& other) const {
        const glm::vec2 min = glm::max(Min(), other.Min());
        return FromMinMax(min, glm::max(min, glm::min(Max(), other.Max())));
    }
    Rect Union(const Rect& other) const {
        return FromMinMax(glm::min(Min(), other.Min()), glm::max(Max(), other.Max()));
    }
    /// Grown by `margin` on every side.
    constexpr Rect Expanded(float margin) const {
        return {X - margin, Y - margin, Width + 2 * margin, Height + 2 * margin};
    }

    constexpr bool operator==(const Rect&) const = default;
};

}  // namespace engine
