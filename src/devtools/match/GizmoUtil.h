#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Component.h"

namespace engine {
class Gizmos;
}

/// For developers: a shape at its object, among the gizmos or as a part of the scene.
class GizmoUtil : public engine::Component {
public:
    enum class GizmoTypes { Cube, Sphere, WireCube, WireSphere };

    GizmoTypes Type = GizmoTypes::Cube;
    engine::Color Color = engine::Color::Blue, HighlightedColor = engine::Color::Red;
    /// The edge of a cube, and the radius of a sphere.
    float Scale = 0.3f;
    bool IsHighlighted = false;
    /// Half a metre ahead of the object, in white.
    bool DisplayDirection = false;

    /// Adds the shape, without its wires, to the object for good.
    void DisplayGizmoInGameview() const;

protected:
    void OnEnable() override;

private:
    void Draw(engine::Gizmos& gizmos) const;
};
