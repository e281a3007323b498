#include "engine/render/renderers/Ribbon.h"

#include "engine/render/device/Graphics.h"

namespace engine {

std::optional<Bounds> Ribbon::BoundsOf(std::span<const Point> points) {
    if (points.size() < 2) return std::nullopt;

    Bounds bounds{points.front().Position, points.front().Position};
    for (const Point& point : points) bounds.Encapsulate(Bounds::Around(point.Position, glm::vec3(point.Width)));
    return bounds;
}

void Ribbon::Add(std::span<const Point> points, glm::vec3 eye) {
    glm::vec3 aside;
    for (std::size_t i = 0; i < points.size(); ++i) {
        const Point& point = points[i];
        const glm::vec3 way = points[std::min(i + 1, points.size() - 1)].Position - points[i > 0 ? i - 1 : 0].Position;

        // Where the path doubles back on the screen, as a bouncing ball's does, the band must not twist.
        const glm::vec3 across = Normalize(glm::cross(Normalize(way), point.Position - eye));
        aside = glm::dot(across, aside) < 0 ? -across : across;

        const auto first = static_cast<std::uint32_t>(_vertices.size());
        for (const float side : {-1.0f, 1.0f}) {
            _vertices.push_back({point.Position + aside * (side * point.Width / 2), {point.Along, side}, point.Color});
        }
        if (i > 0) _indices.insert(_indices.end(), {first - 2, first - 1, first, first, first - 1, first + 1});
    }
}

void Ribbon::Flush(Graphics& device, const Material& material, const PropertyBlock* overrides) {
    using Kind = VertexAttribute::Kind;
    static constexpr VertexAttribute layout[] = {{Kind::Float, 3, offsetof(Vertex, Position)},
                                                 {Kind::Float, 2, offsetof(Vertex, Uv)},
                                                 {Kind::UnitByte, 4, offsetof(Vertex, Color)}};
    if (!_indices.empty()) device.Draw(material, {layout, std::span<const Vertex>(_vertices)}, _indices, overrides);
    _vertices.clear();
    _indices.clear();
}

}  // namespace engine
