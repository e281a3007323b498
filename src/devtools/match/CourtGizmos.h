#pragma once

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

/// For developers: draws two lines on the ground, on both sides of a shot, in its direction.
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
