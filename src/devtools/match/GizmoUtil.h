#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Component.h"

namespace engine {
class Gizmos;
}

/// For developers: a shape at its object, drawn among the gizmos or added to the scene.
class GizmoUtil : public engine::Component {
public:
    enum class GizmoTypes { Cube, Sphere, WireCube, WireSphere };

    GizmoTypes Type = GizmoTypes::Cube;
    engine::Color Color = engine::Color::Blue, HighlightedColor = engine::Color::Red;
    /// The edge of a cube, and the radius of a sphere.
    float Scale = 0.3f;
    bool IsHighlighted = false;
    /// Also shows the object's direction: a white mark half a metre ahead.
    bool DisplayDirection = false;

    /// Adds the shape to the object for good, so that it is visible without gizmos. Wire shapes become solid.
    void DisplayGizmoInGameview() const;

protected:
    void OnEnable() override;

private:
    void Draw(engine::Gizmos& gizmos) const;
};
