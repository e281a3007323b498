#include "match/character/motion/PlaybackSpeed.h"

#include "engine/math/Math.h"
#include "match/character/animation/AnimationCustomTables.h"
#include "match/character/animation/StateRootMotionInfo.h"
#include "match/character/motion/AnimatedMotion.h"

namespace {

/// Metres per second on top of the planned speed, for what the fades into and out of a run cost.
constexpr float FadeAllowance = 0.2f;

}  // namespace

PlaybackSpeed PlaybackSpeed::CalculateAnimationSpeedPlaybackForMotion(const AnimatedMotion& motion, MovementState state,
                                                                      float direction, float characterSpeed) {
    const AnimatedMotionPart& part = motion.ExecutedMotionPart();
    const bool isCapped = motion.IsClampWithCharacterSpeed && part.DesiredSpeed >= characterSpeed;
    const float speed = isCapped ? characterSpeed : part.DesiredSpeed;

    PlaybackSpeed playback;
    float tableSpeed = 1;
    if (const StateInfo_DirectionalSpeed* row = AnimationCustomTables::GetStateInfoSpeedForMovementState(state)) {
        tableSpeed = row->GetSpeedInDirectionInterpolated(direction);
        playback.Max = row->MaxAcceleration;
    }
    playback.Desired = (speed + FadeAllowance) / tableSpeed;
    playback.TableRootmotion = tableSpeed * playback.Desired;
    if (part.AccelerationCurve) playback.AccelerationCoeff = part.AccelerationCurve->Evaluate(part.Duration);
    playback.Current = playback.Desired * playback.AccelerationCoeff;

    const bool isSprint = state == MovementState::Sprint, isShuffleWide = state == MovementState::ShuffleWide;
    const float threshold = isSprint ? SOFT_MAX_SPRINT_ACCELRATION_TRESHOLD : SOFT_MAX_ANIMATION_ACCELERATION_TRESHOLD;
    if ((isSprint || isShuffleWide) && playback.Current > threshold) {
        const float mostAddedSpeed = isSprint ? 2.5f : 1.7f;
        const float extra = engine::Min(mostAddedSpeed / tableSpeed, playback.Current - threshold);
        playback.AdditionalRootmotion = tableSpeed * extra;
        playback.Current -= extra;
    }

    if (isShuffleWide && motion.MotionParametrs.IsFailSaveMotion) playback.Max = 10;
    if (!part.AccelerationCurve) {
        playback.Current = engine::Clamp(playback.Current, MIN_GENERAL_ANIMATION_PLAYBACK_SPEED, playback.Max);
    }
    return playback;
}
