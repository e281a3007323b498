#pragma once

#include <array>

#include "engine/math/Curve.h"
#include "match/character/motion/MovementState.h"

namespace engine {
class Animator;
}
class AnimatorLayerInfo;

/// Stretches the backswing of a topspin or a volley when the character has arrived early, so that it prepares calmly
/// instead of standing still, and the racket still meets the ball. One per character, in its movement system.
class ShotSpeedController {
public:
    enum class ShotPhase { Swing, Hit, Afterhit };

    /// Total playback speeds of a stretched swing.
    static constexpr float MIN_SWING_SPEED = 0.7f;
    static constexpr float MAX_HIT_SPEED = 2;

    ShotSpeedController();

    /// Returns the part of the extra time that the swing does not absorb. The change stays until the next reset.
    float SlowdownShotAnimation(float extraTime, MovementState swing);
    void ResetShotSpeedCurveForShotMovement(MovementState swing);

    /// Called in every physics step.
    void UpdateShotAnimationSpeed(engine::Animator& animator, const AnimatorLayerInfo& layer,
                                  MovementState state) const;

    /// A speed factor over the swing's normalised time, two keys for each phase. Throws for a swing that has none.
    const engine::Curve& GetSpeedCurveForShotMovement(MovementState swing) const;

    static bool IsShotMovementSupporControlledSpeed(MovementState state);
    static bool IsShotMovementWithAdditionalSpeedCurve(MovementState state);
    static float CalcAfterhitShotSpeeed(MovementState swing);

private:
    /// Returns the phase's speed factor, and takes from `extraTime` what the phase gains by it.
    float CalcSpeedAndTimeCompensationForCurvePart(MovementState swing, ShotPhase phase, float& extraTime) const;
    void AdjustShotSpeedCurve(MovementState swing, float swingSpeed, float hitSpeed);

    std::array<engine::Curve, 4> _speedCurves;
};
