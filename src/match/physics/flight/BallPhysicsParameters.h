#pragma once

#include "engine/math/Curve.h"

/// The tuning of the ball's flight; speeds in m/s. The game plays with the values written here.
struct BallPhysicsParameters {
    /// How much faster than the game's time a flight runs, and the least factor, that of a slowed volley. A slow
    /// flight that is shown faster bounces higher than a fast one, and leaves the receiver the same time.
    float SyntheticBallSpeedModifier = 1.2f;
    float MinVolleySyntheticBallSpeedModifier = 0.7f;
    /// The height at which the slowest volley crosses the net.
    float MaxVolleyNetHeight = 1.5f;

    /// By the change of direction (0..1): the share of the incoming ball's speed that a return keeps.
    engine::Curve GeneralDirectionChangePowerReduceCurve = engine::Curve::Linear({{0, 0.15f}, {0.5f, 0}});
    engine::Curve ServeDirectionChangePowerReduceCurve = engine::Curve::Linear({{0, 0.15f}, {0.5f, 0}});
    /// Times the change of direction, typically 0.05 to 0.25, it gives the most speed a difficult shot can have.
    engine::Curve DifficultShotDirectionChangePowerReduceCurve = engine::Curve::Constant(90);

    float MinGeneralShotStartSpeed = 12;
    /// At full power and full Power skill. Low enough that a beginner's deep shots fall short.
    float MaxGeneralShotSkillBasedStartSpeed = 32;
    float MaxGeneralShotStartSpeed = 38;
};
