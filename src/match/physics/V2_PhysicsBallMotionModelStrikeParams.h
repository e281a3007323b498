#pragma once

#include <optional>

#include "engine/base/Event.h"
#include "match/physics/flight/Aim.h"
#include "match/physics/flight/FlightSummary.h"

/// Through these a flight reports its contacts, with their position, before it goes on from them.
struct BallCollisionEvents {
    engine::Event<const glm::vec3&> BallOnGroundCollisionEvent;
    engine::Event<const glm::vec3&> BallOnNetCollisionEvent;
};

/// The flight record of one strike: the segment that the ball is on, and how far it has come. The ball holds it as
/// `Parametrs`. At each contact it moves on to the next segment, and from then on all answers are about that one.
///
/// A flight runs `SyntheticBallSpeedModifier` times as fast as the game. The times here are game seconds, counted from
/// the start of the current segment.
class V2_PhysicsBallMotionModelStrikeParams {
public:
    /// `collisions` must outlive the record.
    V2_PhysicsBallMotionModelStrikeParams(const flight::AimedFlight& aimed, SurfaceType surface, float timeFactor,
                                          const BallCollisionEvents& collisions);

    float HitSpeed;
    float SyntheticBallSpeedModifier;

    /// Lets `seconds` pass, through one contact at most, and answers where the ball is then.
    flight::GeometricInfo evalGeometricInfo(float seconds);
    glm::vec3 eval(float seconds) { return evalGeometricInfo(seconds).position; }
    /// After what share of the next `seconds` the segment ends; none when it lasts longer.
    std::optional<float> ShareUntilContact(float seconds) const;

    /// Where the segment that lies `bounce` contacts ahead passes `height`, and its top.
    flight::FlightSummary summary(float height, int bounce) const;
    /// Where the flight comes level with `position` along the court.
    flight::PositionInTime closestTo(glm::vec3 position) const;

    float FirstBounceFlightTime() const { return _trajectory.bounceTime() / SyntheticBallSpeedModifier; }
    bool IsInCurrentBounceNetHit() const { return _trajectory.EndsAboveGround(); }
    glm::vec3 ExitPoint() const { return _trajectory.end().position; }
    /// How far from its aim the strike lands; a million for one that does not clear the net.
    float targetError() const { return _error; }
    const flight::Trajectory& trajectory() const { return _trajectory; }

private:
    flight::Trajectory _trajectory;
    float _ctime = 0;  ///< flight seconds spent on this segment
    float _error;
    flight::BounceSurface _ground;
    const BallCollisionEvents* _collisions;
};
