/*
 * Decides whether a character can run to a place and still finish its swing before the ball
 * arrives, and how much time is left over. CanReachDestinationInTime takes the distance and top
 * speed from two helpers, charges turns, stops and the swing against the ball's time, and keeps
 * back a buffer for sharp bends and long sprints. Way covered by a turn or stop animation is
 * allowed for in RunningDistance while its duration is charged here, so the two must change
 * together.
 */
#include "match/character/adjustment/Reachability.h"

#include "engine/math/Math.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/character/animation/AnimationCustomTables.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/motion/MotionBuilder.h"

namespace AutoAdjustment {
namespace {

using enum AdjustmentShotTypes;

constexpr float ShortRun = 1.5f;
constexpr float ShortRunMaxSpeed = 6.5f;
constexpr float ShortRunSpeedBeforeFullSwing = 4.8f;

bool IsDifficult(AdjustmentShotTypes swing) {
    return swing == Difficult_No_Swing || swing == Difficult_Swing || swing == Difficult_NoRootMotion ||
           swing == DifficultServe || swing == DifficultStretch || swing == DifficultStretchVolley;
}

bool NeedsCalmApproach(AdjustmentShotTypes swing) {
    return swing == Topspin || swing == AdjustmentVolley || swing == ReverseForehand ||
           swing == BackpedalingAdjustmentForehand || swing == TopspinForehandWide;
}

}  // namespace

// With a ball time of 2, a distance of 6, a top speed of 6, a swing of 0.5 and no motion or
// buffer, timeAfterRun is 1, moveTime 1.5, extraTime 0.5 and the desired speed 4. That is enough
// if the time to read the ball is at most 0.5.
AdjustmentReachabilityParametrs Reachability::CanReachDestinationInTime(const Run& run) const {
    const float distance = RunningDistance(run);
    const float maxSpeed = CalcAdjustmentCharacterMaxSpeed(run, distance);
    const float accelerationLoss = run.Motion ? run.Motion->MotionParametrs.SprintAccelerationTimeCompensation : 0;

    // Two budgets: the time for run and swing together, and what is left of it after a run at full speed.
    float time = run.BallTime, timeAfterRun = run.BallTime - distance / maxSpeed;
    const auto charge = [&](float seconds) {
        time -= seconds;
        timeAfterRun -= seconds;
    };
    if (run.IsSideOnly) charge(0.1f);
    if (run.DirectionChange != DirectionChange::None) charge(AnimationCustomTables::CHANGE_HARD_ANIMATION_DURATION);
    // Taken from one budget only: extraTime and DesiredSpeed subtract the loss from moveTime
    // themselves, and charging both would count it twice.
    timeAfterRun -= accelerationLoss;
    if (run.Motion && run.Motion->IsTurnSprintMotion()) {
        const float turn = TurnIntoSprint(_args.CurrentCharacterPos_XZPlane, run.Target, _side).Duration;
        charge(run.Motion->IsTurnSprintTimeCompensated ? turn * 0.25f : turn);
    }
    if (run.Motion && run.Motion->IsStopFromSprintMotion()) {
        timeAfterRun -= AnimationCustomTables::STOP_FROM_SPRINT_ANIMATION_DURATION;
    }

    const float swingTime = AnimationCustomTables::GetShotAnimationDuration(run.Swing, run.Hand);
    // The speed is provisional, as the buffer is not yet known. If the swing uses up all the time
    // it comes out negative or infinite, which does no harm: moveTime is then at most zero and the
    // run is rejected below.
    const float buffer = CalcTimeBuffer(run.Target, distance / (time - swingTime));
    const float moveTime = time - swingTime - buffer;
    const float extraTime = moveTime - distance / maxSpeed - accelerationLoss;

    const float timeToRead =
        run.IsBeforeBounce ? _args.BeforeBounceAdjustmentGameplayDelay : _args.AfterBounceAdjustmentGameplayDelay;
    AdjustmentTimeSpanTypes span = AdjustmentTimeSpanTypes::NotEnough;
    // The buffer is already out of moveTime, so the time without the swing must exceed twice the
    // buffer: more than 0.2 for a buffer of 0.1.
    if (moveTime > buffer && timeAfterRun - buffer >= swingTime && !(extraTime < timeToRead)) {
        span = IsDifficult(run.Swing) ? AdjustmentTimeSpanTypes::Barely : AdjustmentTimeSpanTypes::Perfect;
    }

    // A difficult swing yields Barely at best and so reports false here; TimeSpanType tells it
    // from a run that is too long.
    return {.CanReachDestinationInTime = span == AdjustmentTimeSpanTypes::Perfect,
            .TimeSpanType = span,
            .ExtraTime = extraTime,
            .MoveTime = moveTime,
            .DesiredSpeed = distance / (moveTime - accelerationLoss),
            .TimeBuffer = buffer,
            .ModifiedCharacterSpeed = maxSpeed};
}

float Reachability::RunningDistance(const Run& run) const {
    const glm::vec3 position = _args.CurrentCharacterPos_XZPlane;

    glm::vec3 start = position;
    if (run.Motion && run.Motion->IsStopFromSprintMotion()) {
        start += AnimationCustomTables::GetStopFromSprintRootmotionInDirection(
            run.Motion->Categories().PreviousDirection, _side);
    }
    float distance = glm::distance(start, run.Target);
    if (run.Motion && run.Motion->IsTurnSprintMotion())
        distance -= TurnIntoSprint(position, run.Target, _side).Distance;
    return distance;
}

float Reachability::CalcAdjustmentCharacterMaxSpeed(const Run& run, float distance) const {
    float speed = _characterSpeed;
    // The speed modifier and the backward penalty (6 becomes 4.8) apply only from this distance
    // on.
    if (distance >= MIN_ADJUSTMENT_DISTANCE_FOR_STAMINA_INFUENCE) {
        const float direction =
            AnimationUtils::CalculateAngleToTargetPos(_args.CurrentCharacterPos_XZPlane, run.Target, _side);
        if (IsDirectionBackwards(direction)) speed *= CharacterAutoAjustment::BACKPEDALING_CHARACTER_SPEED_REDUCE_COEFF;
        return speed * _args.CharacterSpeedModifier;
    }
    // A top speed of 7 is cut to 4.8 before a calm swing ahead of the bounce and to 6.5 otherwise;
    // 4.5 is left as it is.
    if (distance < ShortRun && speed > ShortRunSpeedBeforeFullSwing) {
        if (run.IsBeforeBounce && NeedsCalmApproach(run.Swing)) return ShortRunSpeedBeforeFullSwing;
        return engine::Min(speed, ShortRunMaxSpeed);
    }
    return speed;
}

float Reachability::CalcTimeBuffer(glm::vec3 target, float desiredSpeed) const {
    constexpr float LookAhead = 0.03f, LongBuffer = 0.1f, ShortBuffer = 0.05f;  // seconds
    constexpr float SprintSpeed = 4.2f;                                         // m/s
    constexpr float LongWay = 3;                                                // metres
    const glm::vec3 position = _args.CurrentCharacterPos_XZPlane;

    // Without a current motion both stay 0, and only a long sprint can then earn a buffer.
    float speedNow = 0;  // m/s
    float bend = 0;      // between the running direction and the new one, in turns: 0.5 is straight back
    if (const auto& motion = _args.CurrentMotion) {
        speedNow = motion->MotionParametrs.DesiredMotionSpeed;
        const glm::vec3 soon = position + (motion->MotionParametrs.TargetPos - position) * LookAhead * speedNow;
        bend = AnimationUtils::DirectionsDiff(motion->Categories().TargetDirection,
                                              AnimationUtils::CalculateAngleToTargetPos(soon, target, _side));
    }

    const auto exceeds = [bend](float speed, float speedLimit, float bendLimit) {
        return speed > speedLimit && bend > bendLimit;
    };
    // The faster the run, the smaller the bend that counts: a bend of 0.4 gets the long buffer at
    // 6.6 but only the short one at 6.2.
    const bool isTurnAtFullSpeed = exceeds(speedNow, 6, 0.42f) || exceeds(speedNow, 6.5f, 0.38f);
    if (isTurnAtFullSpeed) return LongBuffer;

    const bool isSharpBend =
        exceeds(desiredSpeed, 2.2f, 0.3f) || exceeds(speedNow, 5, 0.43f) || exceeds(speedNow, 5.7f, 0.18f);
    const bool isLongSprint = desiredSpeed > SprintSpeed && glm::distance(position, target) > LongWay;
    return isSharpBend || isLongSprint ? ShortBuffer : 0;
}

}  // namespace AutoAdjustment
