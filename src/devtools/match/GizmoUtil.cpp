#include "devtools/match/GizmoUtil.h"

#include "engine/render/Shapes.h"
#include "engine/render/renderers/Gizmos.h"
#include "engine/render/renderers/MeshRenderer.h"
#include "engine/scene/SceneObject.h"

namespace {

void WireCube(engine::Gizmos& gizmos, glm::vec3 center, float size, engine::Color color) {
    const auto corner = [&](int bits) {
        return center + size * (glm::vec3(bits & 1, bits >> 1 & 1, bits >> 2) - 0.5f);
    };
    for (int bits = 0; bits < 8; ++bits) {
        for (const int axis : {1, 2, 4}) {
            if (!(bits & axis)) gizmos.Line(corner(bits), corner(bits | axis), color);
        }
    }
}

}  // namespace

void GizmoUtil::OnEnable() {
    WhileEnabled += engine::Gizmos::Draw_E.Connect(this, &GizmoUtil::Draw);
}

void GizmoUtil::Draw(engine::Gizmos& gizmos) const {
    const glm::vec3 position = Object().Transform().Position();
    const engine::Color color = IsHighlighted ? HighlightedColor : Color;
    switch (Type) {
        case GizmoTypes::Cube: gizmos.Box(position, glm::vec3(Scale), color); break;
        case GizmoTypes::Sphere: gizmos.Sphere(position, Scale, color); break;
        case GizmoTypes::WireCube: WireCube(gizmos, position, Scale, color); break;
        case GizmoTypes::WireSphere: gizmos.WireSphere(position, Scale, color); break;
    }
    if (DisplayDirection) gizmos.Line(position, position + Object().Transform().Forward() / 2.0f, engine::Color::White);
}

void GizmoUtil::DisplayGizmoInGameview() const {
    const bool isCube = Type == GizmoTypes::Cube || Type == GizmoTypes::WireCube;
    engine::SceneObject& shape = Object().CreateChild("Gizmo");
    shape.Transform().SetLocal({.Scale = glm::vec3(Scale)});
    engine::MeshRenderer::AddTo(shape, isCube ? engine::Shapes::Cube() : engine::Shapes::Sphere(),
                                std::make_shared<engine::Material>("Effects/Gizmo"))
        .Properties.SetColor(engine::Material::MainColor, Color);
}
