#include "match/physics/court/Line.h"

#include "core/util/Geometry.h"
#include "engine/scene/SceneObject.h"
#include "match/physics/court/Area.h"

using Geometry::toVector2;
using Geometry::toVector3;

Line& Line::Create(engine::SceneObject& parent, std::string name, glm::vec2 a, glm::vec2 b, float buffer) {
    engine::SceneObject& object = parent.CreateChild(std::move(name));
    return object.Add<Line>([&](Line& line) {
        line._pointA = &object.CreateChild("A").Transform();
        line._pointB = &object.CreateChild("B").Transform();
        line._pointA->SetLocalPosition(toVector3(a));
        line._pointB->SetLocalPosition(toVector3(b));
        line.distancingTreshold = buffer;
    });
}

std::optional<glm::vec3> Line::IsLineIntersected(glm::vec3 from, glm::vec3 to, bool onlyFromOver) const {
    const std::optional<glm::vec2> crossing = Crossing(from, to);
    if (!crossing || (onlyFromOver && !(PositionA().z < from.z))) return std::nullopt;
    return toVector3(*crossing);
}

std::optional<glm::vec3> Line::IsPositionInBuffer(glm::vec3 position) const {
    const glm::vec3 foot = Geometry::getPerpendicular(PositionA(), PositionB(), position);
    const glm::vec3 mirrored = foot + (foot - position);
    if (!Crossing(mirrored, position) || !(glm::distance(foot, position) < distancingTreshold)) return std::nullopt;
    return foot;
}

std::optional<glm::vec2> Line::Crossing(glm::vec3 from, glm::vec3 to) const {
    return Area::LineSegementsIntersect(toVector2(from), toVector2(to), toVector2(PositionA()), toVector2(PositionB()));
}
