#pragma once

#include <span>
#include <vector>

#include "engine/math/Bounds.h"
#include "engine/math/Color.h"

namespace engine {

class Graphics;
class Material;
class PropertyBlock;

/// Bands along rows of points, turned to face the eye: what lines, trails and gizmos are drawn with. The shader
/// includes "Include/Ribbon".
class Ribbon {
public:
    struct Point {
        glm::vec3 Position;
        float Width = 0;
        Color32 Color;
        float Along = 0;  // for the shader
    };

    /// The box around a band; none for fewer than two points.
    static std::optional<Bounds> BoundsOf(std::span<const Point> points);

    void Add(std::span<const Point> points, glm::vec3 eye);

    /// Draws what was added and forgets it.
    void Flush(Graphics& device, const Material& material, const PropertyBlock* overrides = nullptr);

private:
    struct Vertex {
        glm::vec3 Position;
        glm::vec2 Uv;
        Color32 Color;
    };

    std::vector<Vertex> _vertices;
    std::vector<std::uint32_t> _indices;
};

}  // namespace engine
