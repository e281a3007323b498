#pragma once

#include "engine/scene/Component.h"

/// Marks a place at which an agent that knows no better may aim a serve or a return.
class HitPoint : public engine::Component {
public:
    enum class HitPoints { ServePoint, ReturnPoint };

    HitPoints PointType = HitPoints::ServePoint;

    glm::vec3 Position() const { return Transform().Position(); }
};
