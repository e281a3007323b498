#include "match/character/motion/ShotSpeedController.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "match/character/animation/AnimationCustomTables.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/animation/AnimatorLayerInfo.h"

namespace {

using enum MovementState;

constexpr float ShortestStretch = 0.1f;

/// Where swing, hit and after-hit begin and end, in the clip's normalised time. The hit ends at the contact.
struct Phases {
    MovementState Swing;
    std::array<float, 6> KeyTimes;
};
constexpr std::array<Phases, 4> ControlledSwings{{{TopspinForehandShot, {0, 0.598f, 0.602f, 0.750f, 0.754f, 1}},
                                                  {TopspinBackhandShot, {0, 0.572f, 0.576f, 0.717f, 0.721f, 1}},
                                                  {VolleyForehandShot, {0, 0.540f, 0.544f, 0.678f, 0.682f, 1}},
                                                  {VolleyBackhandShot, {0, 0.377f, 0.381f, 0.474f, 0.478f, 1}}}};

std::size_t IndexOf(MovementState swing) {
    const auto found = std::ranges::find(ControlledSwings, swing, &Phases::Swing);
    if (found == ControlledSwings.end()) {
        throw engine::Exception(engine::Format("Shot Speed Curve Is Unsupported For {0}", swing));
    }
    return found - ControlledSwings.begin();
}

}  // namespace

ShotSpeedController::ShotSpeedController() {
    for (const Phases& phases : ControlledSwings) ResetShotSpeedCurveForShotMovement(phases.Swing);
}

float ShotSpeedController::SlowdownShotAnimation(float extraTime, MovementState swing) {
    if (!IsShotMovementSupporControlledSpeed(swing) || extraTime < ShortestStretch) {
        ResetShotSpeedCurveForShotMovement(swing);
        return extraTime;
    }
    const float swingSpeed = CalcSpeedAndTimeCompensationForCurvePart(swing, ShotPhase::Swing, extraTime);
    const float hitSpeed = CalcSpeedAndTimeCompensationForCurvePart(swing, ShotPhase::Hit, extraTime);
    AdjustShotSpeedCurve(swing, swingSpeed, hitSpeed);
    return extraTime;
}

void ShotSpeedController::ResetShotSpeedCurveForShotMovement(MovementState swing) {
    if (IsShotMovementSupporControlledSpeed(swing)) AdjustShotSpeedCurve(swing, 1, 1);
}

float ShotSpeedController::CalcSpeedAndTimeCompensationForCurvePart(MovementState swing, ShotPhase phase,
                                                                    float& extraTime) const {
    const float baseSpeed = AnimationCustomTables::ShotMovementStateSpeed(swing);
    const auto secondsAt = [&](std::size_t key) {
        return AnimationUtils::GetKeyValueFromNormalizedWithMaxValue(
            GetSpeedCurveForShotMovement(swing), key, AnimationCustomTables::GetFullShotAnimationDuration(swing));
    };
    const float length = phase == ShotPhase::Swing ? secondsAt(1) - secondsAt(0) : secondsAt(3) - secondsAt(2);

    float factor = 1;
    if (phase == ShotPhase::Hit) factor = MAX_HIT_SPEED / baseSpeed;
    if (phase == ShotPhase::Swing) {
        factor = length / (length + extraTime);
        if (baseSpeed * factor < MIN_SWING_SPEED) factor = MIN_SWING_SPEED / baseSpeed;
    }
    extraTime -= (length / factor - length) / baseSpeed;
    return factor;
}

void ShotSpeedController::AdjustShotSpeedCurve(MovementState swing, float swingSpeed, float hitSpeed) {
    const std::size_t index = IndexOf(swing);
    const std::array speeds{swingSpeed, hitSpeed, CalcAfterhitShotSpeeed(swing)};

    std::vector<engine::Keyframe> keys;
    for (const float time : ControlledSwings[index].KeyTimes) keys.push_back({time, speeds[keys.size() / 2]});
    _speedCurves[index].SetKeys(std::move(keys));
}

void ShotSpeedController::UpdateShotAnimationSpeed(engine::Animator& animator, const AnimatorLayerInfo& layer,
                                                   MovementState state) const {
    float speed = 1;
    if (IsShotMovementSupporControlledSpeed(state)) {
        speed = GetSpeedCurveForShotMovement(state).Evaluate(layer.StateTimeNormalized_Latest());
    } else if (IsShotMovementWithAdditionalSpeedCurve(state)) {
        speed = animator.GetFloat(AnimationUtils::SPEED_CURVE_PARAMETR_HASH);
    }
    animator.SetFloat(AnimationUtils::SHOT_SPEED_PARAMETR_HASH, speed);
}

const engine::Curve& ShotSpeedController::GetSpeedCurveForShotMovement(MovementState swing) const {
    return _speedCurves[IndexOf(swing)];
}

bool ShotSpeedController::IsShotMovementSupporControlledSpeed(MovementState state) {
    return std::ranges::find(ControlledSwings, state, &Phases::Swing) != ControlledSwings.end();
}

bool ShotSpeedController::IsShotMovementWithAdditionalSpeedCurve(MovementState state) {
    return state == VolleyForehand_Updated || state == VolleyBackhand_Updated || state == MissServeForehand ||
           state == MissServeBackhand;
}

float ShotSpeedController::CalcAfterhitShotSpeeed(MovementState swing) {
    return swing == VolleyForehandShot || swing == VolleyBackhandShot ? 0.5f : 1;
}
