/*
 * Finds something for the character to do when no ordinary return is at hand.
 * CalcFailsaveAdjustmentPoint weighs three candidates, takes the first that can be reached, and
 * otherwise rewrites the projection candidate into a miss, unless a lob can still be met with a
 * late smash or overhead. The other entry points do not choose among candidates: they fill in a
 * point directly for a ball on the character's line, a ball into the net or an unusable position.
 * Candidates are handled through pointers and edited in place, so their flags must be set before
 * they are compared.
 */
#include "match/character/adjustment/Fallbacks.h"

#include "core/types/GameplayExtentions.h"
#include "core/util/Geometry.h"
#include "engine/math/Math.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/animation/AnimationCustomTables.h"
#include "match/character/motion/AnimatedMotion.h"
#include "match/physics/Ball.h"

using namespace AutoAdjustmentUtils;

namespace AutoAdjustment::Fallbacks {
namespace {

using LobAnswer = LobResponceDisapointmentTypes;

/// How far short of the ball a character gives up.
constexpr float GENERAL_DISAPOINTMENT_START_DISTANCE = 3;
constexpr float DEEP_LOB_DISAPOINTMENT_START_DISTANCE = 5;
constexpr float RunToTrajectoryStopDistance = 1;

constexpr float MIN_MOVE_DISTANCE_FOR_DISAPOINTMENT_WITH_MOTION = 1;
constexpr float MAX_DISTANCE_FOR_DISAPOINTMENT_WITH_SHOT = 3;
constexpr float NearestMissToNet = 0.5f;

// The net lies at z = 0 and the bottom side at negative z, so adding this to z moves a character
// to the net, and its negative is the sign of the character's own half.
float TowardsNet(PlayerCourtSides side) {
    return IsBottom(side) ? 1 : -1;
}

/// The point of the flight for which the shortest swing needs the shortest run.
Candidate CalcMinimumMotionAdjustmentPoint(const Calculation& calculation) {
    const AdjustmentCalculationArgs& args = calculation.Args;
    // The whole vector is multiplied, so for the top side the sideways part is turned round as
    // well as the forward one.
    const glm::vec3 shift =
        TowardsNet(calculation.Side) * AnimationCustomTables::GetShotAnimationShift(
                                           AdjustmentShotTypes::Difficult_No_Swing, calculation.Evaluator.Hand());

    const glm::vec3 foot = args.CharacterProjection();
    // The stance has to lie one shift away from the ball's line, so that the racket and not the
    // body meets the ball. With the line at x = 3, the character at (0, 0) in x and z and a shift
    // of (1, 0.5), foot - shift is (2, -0.5) and the stance (2, 0); adding the shift again gives
    // (3, 0.5), which is on the line.
    const glm::vec3 stance = Geometry::getPerpendicular(foot, calculation.CharacterPos(), foot - shift);
    const Candidate point =
        calculation.Consider(calculation.ClosestTo(stance + shift), AdjustmentSubType::MinimumMoveDistanceFailsave);
    point->IsReachableByBounce = args.IsPositionBeforeLowestReturnPoint(point->BallReturnPos, calculation.Side);
    return point;
}

/// A lob that is only just out of reach is swung at all the same.
Candidate FailsaveSmash(const Calculation& calculation, glm::vec3 projection) {
    const Candidate smash = calculation.Situation.GetAdjustmentPointOfType(AdjustmentSubType::ProjectionSmash);
    // A smash may be late by less than 0.3 seconds: -0.2 passes, -0.3 does not. The negated
    // comparison also refuses an ExtraTime that is not a number.
    if (!smash || !(smash->ExtraTime > -0.3f) || !calculation.Args.IsSmashUnlocked) return nullptr;

    const AdjustmentShotTypes swing = smash->AdjustmentShotType;
    // The projection candidate may have been given another kind of swing, and that must not be
    // forced through as a smash.
    if (swing != AdjustmentShotTypes::Smash && swing != AdjustmentShotTypes::AdjustmentSmash) return nullptr;

    smash->SetFailsaveShotState(projection, LobAnswer::FailsaveSmash);
    return smash;
}

Candidate FailsaveOverhead(const Calculation& calculation) {
    const Candidate overhead =
        calculation.Situation.GetAdjustmentPointOfType(AdjustmentSubType::FallingOverheadOptimal);
    // More lateness is forgiven than for the smash: an ExtraTime of -0.4 is refused there and
    // accepted here.
    if (!overhead || !(overhead->ExtraTime > -0.45f)) return nullptr;

    overhead->SetFailsaveShotState(overhead->CharacterPos, LobAnswer::FailvaseOverhead);
    return overhead;
}

// Tries the places in a fixed order: the projection if both the character and the low point are
// behind it; then the low point if the character is behind that; then the ball's line at the
// character's own depth, provided the low point is behind it; and last the ball's target.
glm::vec3 MissTarget(const Calculation& calculation, glm::vec3 projection, glm::vec3 lowest) {
    const glm::vec3 position = calculation.CharacterPos();
    if (calculation.IsBehind(position, projection) && calculation.IsBehind(lowest, projection)) return projection;
    if (calculation.IsBehind(position, lowest)) return lowest;

    const glm::vec3 level = CalculateTrajectoryCrossingAtDepth(position.z, calculation.Args);
    return calculation.IsBehind(lowest, level) ? level : calculation.Args.BallTargetPos_XZPlane;
}

void TurnIntoMiss(AdjustmentPoint& point, const Calculation& calculation, glm::vec3 target, LobAnswer lobAnswer) {
    float stopDistance = GENERAL_DISAPOINTMENT_START_DISTANCE;
    if (lobAnswer == LobAnswer::RunToAfterbounce) stopDistance = DEEP_LOB_DISAPOINTMENT_START_DISTANCE;
    if (lobAnswer == LobAnswer::RunToTrajectory) stopDistance = RunToTrajectoryStopDistance;

    const glm::vec3 way = target - calculation.CharacterPos();
    // A motion already in execution needs a longer run before another one is worth starting.
    const float shortestRun =
        calculation.Args.IsMotionInExecution() ? 1.5f : MIN_MOVE_DISTANCE_FOR_DISAPOINTMENT_WITH_MOTION;
    // An ordinary miss needs a way of more than 3 + 1 + 0.1 = 4.1, or 4.6 with a motion in
    // execution. At 5 the target is drawn back by 3, which leaves a run of 2. A shorter way keeps
    // its target but is marked as not playable with motion.
    const bool runs = glm::length(way) > stopDistance + shortestRun + 0.1f;
    if (runs) target -= engine::Normalize(way) * stopDistance;

    // The way must be short but mostly to the side: 2 across and 1 deep is a lunge, 1 across and 2
    // deep is not. Lobs are excluded, so the stop distance is 3 here and a lunge, under 3 in all,
    // never coincides with a run, which takes more than 4.1.
    const bool lunges = glm::length(way) < MAX_DISTANCE_FOR_DISAPOINTMENT_WITH_SHOT && std::abs(way.x) > 1.5f &&
                        !calculation.Ball.IsBallFlyingOutOrHittingNet() &&
                        calculation.Args.IncomingShotType != ShotTypes::Lob &&
                        CalcDistanceToNet(target) > NearestMissToNet;
    // Keeps the character in its own half, at z = -0.5 for the bottom side and 0.5 for the top.
    if (CalcDistanceToNet(target) < NearestMissToNet) target.z = -TowardsNet(calculation.Side) * NearestMissToNet;

    point.CharacterPos = target;
    point.CanPlayDisapointmentWithMotion = runs;
    point.DisapointmentType = lunges ? AdjustmentDisapointmentTypes::StretchShot : AdjustmentDisapointmentTypes::Common;
    point.LobDisapointmentType = lobAnswer;
}

Candidate CalcDisapointmentAdjustmentPosition(const Calculation& calculation, Candidate point, glm::vec3 projection,
                                              glm::vec3 lowest) {
    const AdjustmentCalculationArgs& args = calculation.Args;

    LobAnswer lobAnswer = LobAnswer::None;
    if (args.IncomingShotType == ShotTypes::Lob && calculation.Situation.IsSmashAdjustmetnSituation()) {
        const Candidate smash = FailsaveSmash(calculation, projection), overhead = FailsaveOverhead(calculation);
        // The smash wins when both are possible; only when neither is does the lob become a miss.
        if (smash || overhead) return smash ? smash : overhead;

        if (args.CharacterDistanceToTrajectory > 3) lobAnswer = LobAnswer::RunToTrajectory;
        // Tested last so that a deep lob overrides RunToTrajectory. It changes both the target,
        // which becomes the ball's landing place, and the stop distance, from 1 to 5.
        if (calculation.IsDeepLobAdjustment()) lobAnswer = LobAnswer::RunToAfterbounce;
    }

    const bool runsToBounce = lobAnswer == LobAnswer::RunToAfterbounce;
    const glm::vec3 target = runsToBounce ? args.BallTargetPos_XZPlane : MissTarget(calculation, projection, lowest);
    TurnIntoMiss(*point, calculation, target, lobAnswer);
    return point;
}

Candidate ConsiderProjection(const Calculation& calculation, glm::vec3 projection) {
    const flight::PositionInTime meeting = calculation.ClosestTo(projection);
    // A meeting that is not a usable number would spoil the distance comparisons of the caller, so
    // the projection itself stands in for it, tagged as NaNPoint.
    if (engine::IsFinite(meeting.position) && !std::isnan(meeting.time)) {
        return calculation.Consider(meeting, AdjustmentSubType::ProjectionPoint);
    }
    return calculation.Consider(flight::PositionInTime{projection, 0.05f, true}, AdjustmentSubType::NaNPoint);
}

}  // namespace

Candidate CalcFailsaveAdjustmentPoint(const Calculation& calculation) {
    const AdjustmentCalculationArgs& args = calculation.Args;
    const glm::vec3 projectionPos = engine::Flat(calculation.CorrectPosWithNetBuffer(args.CharacterProjection()));

    const Candidate lowest =
        calculation.Consider(calculation.CalcLowestReturnPositionInTime(), AdjustmentSubType::LowestReturnPoint);
    const Candidate projection = ConsiderProjection(calculation, projectionPos);

    const auto fromStriker = [&](const Candidate& point) {
        return glm::distance(args.BallStartPos_XZPlane, engine::Flat(point->CharacterPos));
    };
    // The ball is taken to be still up if the projection is no farther from the striker than the
    // low point: with the low point 22 away, a projection at 20 counts and one at 24 does not.
    const bool isBallStillUp = fromStriker(projection) <= fromStriker(lowest);
    projection->IsReachableByBounce =
        isBallStillUp && args.IsPositionBeforeLowestReturnPoint(projection->BallReturnPos, calculation.Side);
    const Candidate minimumMotion = CalcMinimumMotionAdjustmentPoint(calculation);

    // The order is the preference: the nearest point of the line, the shortest run, then the low
    // point, each only if comfortable. After that a barely reachable projection is still better
    // than a miss. That last test needs no isBallStillUp, since it has already gone into
    // IsReachableByBounce.
    if (isBallStillUp && projection->IsComfortablyReachable()) return projection;
    if (isBallStillUp && minimumMotion->IsComfortablyReachable()) return minimumMotion;
    if (lowest->IsComfortablyReachable()) return lowest;
    if (projection->IsReachable()) return projection;
    return CalcDisapointmentAdjustmentPosition(calculation, projection, projectionPos,
                                               engine::Flat(lowest->BallReturnPos));
}

AdjustmentPoint CalcOnTrajectoryAdjustmentPoint(const Calculation& calculation) {
    constexpr float moment = 0.05f;
    const flight::PositionInTime meeting = calculation.ClosestTo(calculation.CharacterPos());
    const float height = meeting.position.y;

    AdjustmentShotTypes swing = AdjustmentShotTypes::CloseVolley;
    if (height > CandidateEvaluator::MAX_BALL_HEIGHT_FOR_GENERAL_SHOT) swing = AdjustmentShotTypes::Overhead;
    // Overrides the choice above. Without an unlocked smash, the swing stays what the earlier
    // checks made it.
    if (height > CandidateEvaluator::HIGH_BALL_RETURN_POINT_HEIGHT && calculation.Args.IsSmashUnlocked) {
        swing = AdjustmentShotTypes::Smash;
    }

    const ShotHandTypes hand = calculation.Evaluator.Hand();
    const float swingTime = AnimationCustomTables::GetShotAnimationDuration(swing, hand) + moment;
    // The ball is never timed earlier than the swing can be finished. With an animation of 0.4
    // seconds swingTime is 0.45, so a ball due in 0.2 is entered as 0.45 and MoveTime falls to its
    // minimum of 0.05; a ball due in 1 leaves 0.55.
    const float ballTime = engine::Max(meeting.time - calculation.Args.AdjustmentDelay, swingTime);

    AdjustmentPoint point{.PointType = AdjustmentSubType::TrajectoryFailsaveShot,
                          .CharacterStartPos = calculation.CharacterPos(),
                          .CharacterPos = calculation.CharacterPos(),
                          .BallReturnPos = meeting.position,
                          .BallTimeToReachReturnPoint = ballTime,
                          .AdjustmentShotType = swing,
                          .HandType = hand,
                          .IsReachableByDistance = true,
                          .IsReachableByHeight = true,
                          .TimeSpanType = AdjustmentTimeSpanTypes::Barely,
                          .ExtraTime = moment,
                          .MoveTime = engine::Max(ballTime - swingTime, moment),
                          .DesiredSpeed = 1};
    // Has to come before the check below, which reads the motion chosen here.
    calculation.Evaluator.CalcAnimationsForAdjustmentPoint(point);
    if (point.AnimatedMotion->IsStopFromSprintMotion()) {
        // Stopping from a sprint carries the character on, so the swing takes place where the stop
        // ends and not where it begins.
        point.CharacterPos += AnimationCustomTables::GetStopFromSprintRootmotionInDirection(
            point.AnimatedMotion->Categories().PreviousDirection, calculation.Side);
    }
    return point;
}

AdjustmentPoint GetNetHitAdjustmentPoint(const Calculation& calculation) {
    glm::vec3 position = calculation.Args.CharacterProjection();
    // A character already in the ball's corridor gets a point one step nearer the net: z = -5
    // becomes -4 on the bottom side.
    if (IsPositionInTrajectoryCorridor(calculation.CharacterPos(), calculation.Args)) {
        position.z += TowardsNet(calculation.Side);
    }
    return {.PointType = AdjustmentSubType::NetHitProjection,
            .CharacterStartPos = calculation.CharacterPos(),
            .CharacterPos = position,
            .BallReturnPos = position,
            .BallTimeToReachReturnPoint = 0.0001f};
}

float GetLowestReturnPointDepth(const Ball& ball, glm::vec3 courtCenter) {
    constexpr float KneeHeight = 0.4f;
    const flight::FlightSummary before = ball.Parametrs->summary(KneeHeight, 0);
    const flight::FlightSummary after = ball.Parametrs->summary(KneeHeight, 1);
    // Falls back step by step: the fall through knee height after the bounce, the one before it,
    // and for a flight with neither its top. Only the depth counts in the result; the sideways
    // offset is dropped.
    const flight::PositionInTime lowest = after.falling.value_or(before.falling.value_or(before.top));
    return std::abs(lowest.position.z - courtCenter.z);
}

AdjustmentPoint GetUndefiendAdjustmentPoint(const Calculation& calculation) {
    // Character and ball are both put at the court centre, so that nothing is derived from the
    // unusable position.
    return {.PointType = AdjustmentSubType::NaNPoint,
            .CharacterStartPos = calculation.CharacterPos(),
            .CharacterPos = CourtCenter(),
            .BallReturnPos = CourtCenter(),
            .BallTimeToReachReturnPoint = 0.001f};
}

}  // namespace AutoAdjustment::Fallbacks
