#pragma once

#include <glm/glm.hpp>

#include "core/types/ShotTypes.h"

struct BallPhysicsParameters;

namespace flight {

/// The physical values of the skills that make a ball fast or make it spin.
struct StrikerSkills {
    float Power = 0;          ///< 0..1
    float Spin = 0;           ///< 0..1
    float VolleySkill = 0;    ///< 0..1
    float SmashShare = 0;     ///< the smash skill over its maximum
    float BackhandPower = 0;  ///< percent of the forehand's
    float ServePower = 0;     ///< m/s
};

/// What the striker does with the racket.
struct Stroke {
    ShotTypes ShotType = ShotTypes::None;
    ShotHandTypes HandType = ShotHandTypes::None;
    float Power = 0;
    ShotTypes IncomingShotType = ShotTypes::None;
    float IncomingBallSpeed = 0;
    float ShotDirectionChangeAmount = 0;  ///< 0 straight back .. 1 straight on
};

/// How fast the ball may leave the racket (m/s) and how much it may spin (rad/s).
struct LaunchLimits {
    float vMax = 0;             ///< the larger of the next two: a weak shot is helped to its target
    float DesiredSpeed = 0;     ///< what the stroke gives
    float ClampedSpeed = 0;     ///< what the distance needs
    float SkillBasedSpeed = 0;  ///< what the skill alone would give
    float topSpinMax = 0;
    float underSpinMax = 0;

    /// Above zero when the distance needs more than the stroke gives.
    float Excess() const { return ClampedSpeed - DesiredSpeed; }
};

LaunchLimits CalcMaximumVelocityAndSpin(const Stroke& stroke, const StrikerSkills& skills,
                                        const BallPhysicsParameters& tuning, const glm::vec3& aim,
                                        const glm::vec3& from);

/// The speed that covers a distance and a difference in height, with a fifth to spare. NaN for a level shot.
float RequiredForLengthAdv(float distance, float heightDifference);

/// The share of the striker's power that a volley has; `reduction` is below 1 for the harder kinds.
float CalcVolleyShotTypePowerModification(const StrikerSkills& skills, float reduction);

}  // namespace flight
