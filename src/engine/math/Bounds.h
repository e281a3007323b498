#pragma once

#include <optional>

#include <glm/glm.hpp>

namespace engine {

struct Ray {
    glm::vec3 Origin;
    glm::vec3 Direction;

    glm::vec3 At(float distance) const { return Origin + Direction * distance; }
};

/// A box along the axes; its faces belong to it.
struct Bounds {
    glm::vec3 Min;
    glm::vec3 Max;

    static Bounds Around(glm::vec3 center, glm::vec3 size) { return {center - size / 2.0f, center + size / 2.0f}; }

    glm::vec3 Center() const { return (Min + Max) / 2.0f; }
    glm::vec3 Size() const { return Max - Min; }
    glm::vec3 Extents() const { return Size() / 2.0f; }

    bool Contains(glm::vec3 point) const { return Intersects({point, point}); }
    bool Intersects(const Bounds& other) const {
        return glm::all(glm::lessThanEqual(Min, other.Max)) && glm::all(glm::lessThanEqual(other.Min, Max));
    }
    /// How far along `ray` the box begins; 0 from inside, none for a miss.
    std::optional<float> Raycast(const Ray& ray) const;

    void Encapsulate(glm::vec3 point) { Encapsulate({point, point}); }
    void Encapsulate(const Bounds& other) { *this = {glm::min(Min, other.Min), glm::max(Max, other.Max)}; }
    /// The smallest box along the axes that holds this one after `matrix` has moved it.
    Bounds Transformed(const glm::mat4& matrix) const;

    bool operator==(const Bounds&) const = default;
};

}  // namespace engine
