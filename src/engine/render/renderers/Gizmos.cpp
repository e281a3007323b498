#include "engine/render/renderers/Gizmos.h"

#include <array>

#include "engine/base/Statics.h"
#include "engine/render/Shapes.h"
#include "engine/render/renderers/Renderer.h"

namespace engine {
namespace {

constexpr float LinePixels = 2.5f;
constexpr int CircleSides = 32;

const StaticReset hideGizmos{[] { Gizmos::IsShown = false; }};

}  // namespace

Gizmos::Gizmos(const RenderPass& pass, float pixelAngle) : _pass(pass), _pixelAngle(pixelAngle) {}

void Gizmos::Draw() {
    Draw_E.Raise(*this);
    _lines.Flush(_pass.Device, Material("Effects/Line"));
}

void Gizmos::Line(glm::vec3 from, glm::vec3 to, Color color) {
    Path(std::array{from, to}, color);
}

void Gizmos::Path(std::span<const glm::vec3> points, Color color) {
    std::vector<Ribbon::Point> band;
    for (const glm::vec3& point : points) {
        band.push_back({point, LinePixels * _pixelAngle * glm::distance(point, _pass.Eye), Color32::From(color)});
    }
    _lines.Add(band, _pass.Eye);
}

void Gizmos::WireSphere(glm::vec3 center, float radius, Color color) {
    for (int axis = 0; axis < 3; ++axis) {
        std::array<glm::vec3, CircleSides + 1> circle;
        for (int side = 0; side <= CircleSides; ++side) {
            const float angle = 2 * Pi * static_cast<float>(side) / CircleSides;
            circle[side] = center;
            circle[side][axis] += radius * std::cos(angle);
            circle[side][(axis + 1) % 3] += radius * std::sin(angle);
        }
        Path(circle, color);
    }
}

void Gizmos::Box(glm::vec3 center, glm::vec3 size, Color color) {
    Solid(*Shapes::Cube(), center, size, color);
}

void Gizmos::Sphere(glm::vec3 center, float radius, Color color) {
    Solid(*Shapes::Sphere(), center, glm::vec3(2 * radius), color);
}

void Gizmos::Solid(const Mesh& mesh, glm::vec3 center, glm::vec3 size, Color color) {
    _solid.SetColor(Material::MainColor, color);
    _pass.Device.Draw({mesh, _solid, 0, Placement{.Position = center, .Scale = size}.Matrix()});
}

}  // namespace engine
