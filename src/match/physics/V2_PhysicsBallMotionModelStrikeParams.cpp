/*
 * Plays one strike forward, segment by segment. evalGeometricInfo scales game seconds to flight
 * seconds, adds them to `_ctime`, and at a contact raises the event before it replaces
 * `_trajectory`. The const queries read that same segment and change nothing.
 */
#include "match/physics/V2_PhysicsBallMotionModelStrikeParams.h"

#include "engine/math/Math.h"
#include "match/physics/flight/TennisBall.h"

V2_PhysicsBallMotionModelStrikeParams::V2_PhysicsBallMotionModelStrikeParams(const flight::AimedFlight& aimed,
                                                                             SurfaceType surface, float timeFactor,
                                                                             const BallCollisionEvents& collisions)
    : HitSpeed(aimed.HitSpeed),
      SyntheticBallSpeedModifier(timeFactor),
      _trajectory(aimed.Segment),
      _error(aimed.Error),
      _ground(surface),
      _collisions(&collisions) {}

flight::GeometricInfo V2_PhysicsBallMotionModelStrikeParams::evalGeometricInfo(float seconds) {
    _ctime += SyntheticBallSpeedModifier * seconds;
    if (_ctime > _trajectory.bounceTime()) {
        // Must come before the segment is replaced, as bounceTime() then changes. At factor 1.5 a
        // step of 0.02 s adds 0.03: from 0.99 on a segment of 1.0, the ball starts 0.02 into the
        // next.
        _ctime -= _trajectory.bounceTime();
        const glm::vec3 contact = ExitPoint();
        const bool isNet = flight::TennisBall::IsNetContact(contact);
        (isNet ? _collisions->BallOnNetCollisionEvent : _collisions->BallOnGroundCollisionEvent).Raise(contact);
        _trajectory = _trajectory.AfterBounce(_ground);
    }
    return _trajectory.evaluate(_ctime);
}

std::optional<float> V2_PhysicsBallMotionModelStrikeParams::ShareUntilContact(float seconds) const {
    const float flightSeconds = SyntheticBallSpeedModifier * seconds;
    // The same test as in evalGeometricInfo, so both agree on whether the step has a contact. From
    // 0.99 of 1.0, with 0.03 to go, the share is one third.
    if (!(_ctime + flightSeconds > _trajectory.bounceTime())) return std::nullopt;
    return engine::Clamp01((_trajectory.bounceTime() - _ctime) / flightSeconds);
}

flight::FlightSummary V2_PhysicsBallMotionModelStrikeParams::summary(float height, int bounce) const {
    return flight::FlightSummary::create(_trajectory, _ground, height, bounce)
        .synteticTimeModifier(SyntheticBallSpeedModifier);
}

flight::PositionInTime V2_PhysicsBallMotionModelStrikeParams::closestTo(glm::vec3 position) const {
    return flight::FlightSummary::closestTo(_trajectory, _ground, position)
        .synteticTimeModifier(SyntheticBallSpeedModifier);
}
