/*
 * Leaves a trail behind the object it sits on and draws it with the gizmos. OnFrame measures the
 * way flown and adds dots, a bounce event adds markers that grow and vanish, and Draw shows both
 * lists. Dots stay until Clear.
 */
#include "devtools/match/TrajectoryDispalyer.h"

#include <utility>

#include "engine/render/renderers/Gizmos.h"
#include "engine/scene/Clock.h"
#include "match/physics/BallMotion.h"

namespace {

constexpr float PointRadius = 0.05f;
constexpr float FirstMarkerRadius = 0.3f;
constexpr float LastMarkerRadius = 1;
constexpr engine::Color MarkerColor{0.3f, 0.3f, 0.3f, 0.3f};

}  // namespace

void TrajectoryDispalyer::Clear() {
    _lastPosition = Transform().Position();
    _distanceToNextPoint = DistanceBetweenPoints;
    _points.clear();
    _markers.clear();
}

void TrajectoryDispalyer::OnEnable() {
    WhileEnabled += engine::Gizmos::Draw_E.Connect(this, &TrajectoryDispalyer::Draw);
    WhileEnabled += BallMotion::BallOnGround_E.Connect([this](const BallMotion::BallOnGroundEventArgs& bounce) {
        _markers.push_back({bounce.Position, FirstMarkerRadius});
    });
}

void TrajectoryDispalyer::OnFrame() {
    // A marker's radius grows by 1 per second of game time, so from 0.3 to 1 it lasts about 0.7
    // seconds.
    for (CollisionMarker& marker : _markers) marker.Radius += engine::Time().GameDelta();
    std::erase_if(_markers, [](const CollisionMarker& marker) { return marker.Radius > LastMarkerRadius; });

    const glm::vec3 position = Transform().ShownPosition();
    _distanceToNextPoint -= glm::distance(std::exchange(_lastPosition, position), position);
    // The distance also runs down while gizmos are hidden, so a dot can appear as soon as they are
    // shown. The overshoot is dropped: with a spacing of 0.5 and 0.3 per frame, dots come every
    // 0.6.
    if (engine::Gizmos::IsShown && _distanceToNextPoint <= 0) {
        _points.push_back(position);
        _distanceToNextPoint = DistanceBetweenPoints;
    }
}

void TrajectoryDispalyer::Draw(engine::Gizmos& gizmos) const {
    for (const glm::vec3& point : _points) gizmos.Sphere(point, PointRadius, engine::Color::Red);
    for (const CollisionMarker& marker : _markers) gizmos.Sphere(marker.Position, marker.Radius, MarkerColor);
}
