#pragma once

#include <optional>
#include <string>

#include "engine/scene/Component.h"

/// An anchor line on the court, at which a character that is steered by the stick comes to a stop.
class Line : public engine::Component {
public:
    /// Makes one below `parent`, between two points given as (x, z).
    static Line& Create(engine::SceneObject& parent, std::string name, glm::vec2 a, glm::vec2 b, float buffer);

    /// How near to the line counts as on it.
    float distancingTreshold = 0;

    glm::vec3 PositionA() const { return _pointA->Position(); }
    glm::vec3 PositionB() const { return _pointB->Position(); }

    /// Where the path crosses the line, on the ground. `onlyFromOver`: only a path that starts at a larger z counts.
    std::optional<glm::vec3> IsLineIntersected(glm::vec3 from, glm::vec3 to, bool onlyFromOver = false) const;

    /// The nearest point of the line, for a position that is close beside it; none for one exactly on it.
    std::optional<glm::vec3> IsPositionInBuffer(glm::vec3 position) const;

    /// For a line that runs across the court.
    glm::vec3 ProjectPositiontoLine(glm::vec3 position) const { return {position.x, position.y, PositionA().z}; }

private:
    std::optional<glm::vec2> Crossing(glm::vec3 from, glm::vec3 to) const;

    engine::Transform* _pointA = nullptr;
    engine::Transform* _pointB = nullptr;
};
