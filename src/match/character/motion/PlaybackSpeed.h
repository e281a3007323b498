#pragma once

#include "match/character/motion/MovementState.h"

struct AnimatedMotion;

/// How fast a run's clip is played in one step, so that it carries the body at the speed of its part.
struct PlaybackSpeed {
    static constexpr float MIN_GENERAL_ANIMATION_PLAYBACK_SPEED = 1;

    /// Beyond these the legs would look silly: the rest of the speed is added to the root instead.
    static constexpr float SOFT_MAX_ANIMATION_ACCELERATION_TRESHOLD = 1.3f;
    static constexpr float SOFT_MAX_SPRINT_ACCELRATION_TRESHOLD = 1.1f;

    float Current = 1;
    float Max = 1;
    float Desired = 1;  // before acceleration and clamping
    float AccelerationCoeff = 1;

    /// The metres per second that are added to the root's own motion.
    float AdditionalRootmotion = 0;
    float TableRootmotion = 0;

    static PlaybackSpeed CalculateAnimationSpeedPlaybackForMotion(const AnimatedMotion& motion, MovementState state,
                                                                  float direction, float characterSpeed);
};
