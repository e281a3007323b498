#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Gizmos;
}

/// For developers: when it is on a ball, the gizmos show where the ball flew as a row of dots, and its bounces as
/// circles.
class TrajectoryDispalyer : public engine::Component {
public:
    float DistanceBetweenPoints = 0.5f;

    void Clear();

protected:
    void OnEnable() override;
    void OnStart() override { Clear(); }

private:
    struct CollisionMarker {
        glm::vec3 Position;
        float Radius;
    };

    void OnFrame() override;
    void Draw(engine::Gizmos& gizmos) const;

    glm::vec3 _lastPosition;
    float _distanceToNextPoint = 0;
    std::vector<glm::vec3> _points;
    std::vector<CollisionMarker> _markers;
};
