#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Component.h"

namespace engine {
class Gizmos;
}

/// For developers: while gizmos are shown, draws the areas, anchor lines and hit points below its object.
class CourtGizmos : public engine::Component {
protected:
    void OnEnable() override;

private:
    void Draw(engine::Gizmos& gizmos) const;
};

/// For developers: the lines on the ground between which a shot flies, in its direction.
void DrawShotCorridor(engine::Gizmos& gizmos, glm::vec3 start, glm::vec3 target);

/// For developers: one line among the gizmos.
class LineUtil : public engine::Component {
public:
    void Init(glm::vec3 startPoint, glm::vec3 endPoint);

protected:
    void OnEnable() override;

private:
    glm::vec3 _startPoint;
    glm::vec3 _endPoint;
};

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
