#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "engine/render/Material.h"
#include "engine/render/renderers/Ribbon.h"

namespace engine {

class Mesh;
struct RenderPass;

/// Lines and shapes that developers draw into the world. They last for one picture:
///
///     WhileEnabled += Gizmos::Draw_E.Connect([this](Gizmos& gizmos) { gizmos.Line(from, to, Color::Red); });
class Gizmos {
public:
    /// Raised for every camera's picture while IsShown.
    static inline Event<Gizmos&> Draw_E;

    /// Off until a developer scene or panel switches it on.
    static inline bool IsShown = false;

    void Line(glm::vec3 from, glm::vec3 to, Color color);
    void Path(std::span<const glm::vec3> points, Color color);
    void WireSphere(glm::vec3 center, float radius, Color color);
    void Box(glm::vec3 center, glm::vec3 size, Color color);
    void Sphere(glm::vec3 center, float radius, Color color);

private:
    friend class Picture;

    /// `pixelAngle` is the width of a pixel at a distance of 1.
    Gizmos(const RenderPass& pass, float pixelAngle);
    void Draw();

    void Solid(const Mesh& mesh, glm::vec3 center, glm::vec3 size, Color color);

    const RenderPass& _pass;
    float _pixelAngle;
    Ribbon _lines;
    Material _solid{"Effects/Gizmo"};
};

}  // namespace engine
