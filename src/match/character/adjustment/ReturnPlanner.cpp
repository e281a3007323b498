/*
 * Builds the plan in stages that share one Calculation: Decide picks a candidate, Complete derives
 * the flags and speeds that follow from the pick, and Check looks at the final position.
 * Candidates collect in the situation while they are tried, and later steps search that list
 * again, so the order of the attempts affects the result and not just the cost. The lowest return
 * point in the args has to be filled in before Decide, because the search after the bounce reads
 * it. A ball that hits the net leaves before any of these stages.
 */
#include "match/character/adjustment/ReturnPlanner.h"

#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "core/util/RandomGenerator.h"
#include "engine/base/Format.h"
#include "engine/math/Math.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/character/adjustment/Fallbacks.h"
#include "match/character/adjustment/VolleySelection.h"
#include "match/character/model/Character.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/physics/Ball.h"

using namespace AutoAdjustmentUtils;

namespace AutoAdjustment {
namespace {

// A missing candidate counts as not comfortable, so optional results can be tested without a null
// check.
bool IsComfortable(const Candidate& candidate) {
    return candidate && candidate->IsComfortablyReachable();
}

}  // namespace

std::shared_ptr<AdjustmentParametrs> ReturnPlanner::CalcAdjustmentParametrs(Character& character, const Ball& ball,
                                                                            AdjustmentCalculationArgs& args,
                                                                            AdjustmentSituation& situation) {
    const Calculation calculation(character, ball, args, situation);
    // This plan skips Decide, Complete and Check, and gets no StartDelay here either.
    if (ball.Parametrs->IsInCurrentBounceNetHit()) {
        return std::make_shared<AdjustmentParametrs>(situation.Add(Fallbacks::GetNetHitAdjustmentPoint(calculation)));
    }
    // Has to come before Decide: the drawn stroke height, the last rising candidate and the
    // side-move test all depend on it.
    args.LowestReturnPoint = calculation.AfterBounce(CandidateEvaluator::MIN_HEIGHT_FOR_BALL_RETURN);

    const ReturnPlanner planner(calculation);
    auto plan = planner.Decide();
    plan->StartDelay = args.AdjustmentDelay;
    planner.Complete(*plan);
    planner.Check(*plan);
    return plan;
}

// The decision

std::shared_ptr<AdjustmentParametrs> ReturnPlanner::Decide() const {
    AdjustmentSituation& situation = _calculation.Situation;
    // A serve has to bounce before it may be returned, so the volley stays null for one and the
    // tests below must allow for that.
    const Candidate volley =
        _args.IsServeShot ? nullptr : situation.Add(VolleySelection::CalcDefaultVolleyAdjustmentPoint(_calculation));
    // Can be dereferenced without a test, because the search falls back to the top of the arc when
    // nothing else is found.
    const Candidate afterBounce = situation.Add(CalcDefaultAfterBounceAdjustmentPoint());
    const bool isVolleyPreferred = volley && IsSelectVolleyAdjustment(*volley, *afterBounce);

    auto plan = std::make_shared<AdjustmentParametrs>(isVolleyPreferred ? volley : afterBounce);
    plan->HandPositioningType = _calculation.Evaluator.Hand();
    plan->IsReachableByBounce = true;

    // The smash search runs only when the ball climbs above the height of a general shot. It can
    // change the plan even when it answers false, by putting a lob answer in place of the volley.
    const bool smashes = _calculation.Apex() > CandidateEvaluator::MAX_BALL_HEIGHT_FOR_GENERAL_SHOT &&
                         TakeSmashOrLobAnswer(*plan, isVolleyPreferred);
    // A smash is known to be reachable but perhaps not comfortable. Without the first test the
    // fallback could overwrite it.
    if (!smashes && !IsComfortable(plan->AdjustmentPoint)) {
        plan->SetPositionAndTimeParams(Fallbacks::CalcFailsaveAdjustmentPoint(_calculation));
    }
    TakeDifficultShot(*plan);

    // The flag describes where the character stands, so it stays set even when a successful plan
    // is kept. The point itself is replaced only after a failure, and not for a deep lob.
    plan->IsFromTrajectoryAdjustment = IsCharacterInBallsWay();
    if (plan->IsFromTrajectoryAdjustment && !plan->IsAutoAdjustmentSuccessful() &&
        !_calculation.IsDeepLobAdjustment()) {
        plan->SetPositionAndTimeParams(
            std::make_shared<AdjustmentPoint>(Fallbacks::CalcOnTrajectoryAdjustmentPoint(_calculation)));
    }
    return plan;
}

// Lets the volley win in two cases: near the net, if it is the offset volley or the ground stroke
// means going back, or anywhere, if it alone is comfortable. When both are comfortable away from
// the net, the ground stroke stands.
bool ReturnPlanner::IsSelectVolleyAdjustment(const AdjustmentPoint& volley, const AdjustmentPoint& afterBounce) const {
    const CharacterMotion& motion = *_calculation.Character.Motion();
    // May be empty when there is no motion; then only the volley's own position can put the
    // character at the net.
    const auto heading = motion.NextMovePoint ? motion.NextMotionPosition() : motion.ExecutedMotionPosition();
    const bool isAtNet = (CalcDistanceToNet(volley.CharacterPos) <= CandidateEvaluator::SERVICE_LINE &&
                          volley.IsComfortablyReachable()) ||
                         (heading && CalcDistanceToNet(*heading) < CandidateEvaluator::SERVICE_LINE);

    // Who is at the net, or on the way there, does not go back for a ground stroke.
    const bool wouldRetreat = _calculation.IsBehind(afterBounce.CharacterPos, volley.CharacterPos);
    // A heading towards the net is enough here, so the chosen volley need not be comfortable.
    // TakeSmashOrLobAnswer and the fallbacks deal with that case.
    if (isAtNet && (volley.PointType == AdjustmentSubType::OffsetVolley || wouldRetreat)) return true;

    return volley.IsComfortablyReachable() && !afterBounce.IsComfortablyReachable();
}

/// For a high ball. True when the plan has become a smash.
bool ReturnPlanner::TakeSmashOrLobAnswer(AdjustmentParametrs& plan, bool isVolleyPreferred) const {
    const bool isComfortable = IsComfortable(plan.AdjustmentPoint);
    if (isComfortable && plan.AdjustmentPoint->IsSmashPoint) return false;

    if (const Candidate smash = CalcSmashAdjustmentPoint()) {
        plan.SetPositionAndTimeParams(smash);
        return true;
    }
    // Still answers false below, so that Decide can look for a fallback if the lob answer is not
    // comfortable either.
    if (isVolleyPreferred && !isComfortable) plan.SetPositionAndTimeParams(CalcLobAdjustmentPoint());
    return false;
}

// Trades comfort for reach. Smashes and undefined points are left as they are, and a character who
// wants to play a lob does not get a difficult swing.
void ReturnPlanner::TakeDifficultShot(AdjustmentParametrs& plan) const {
    const AdjustmentPoint& point = *plan.AdjustmentPoint;
    if (point.IsComfortablyReachable() || point.PointType == AdjustmentSubType::NaNPoint || point.IsSmashPoint) return;
    if (_args.CharacterShotType == ShotTypes::Lob) return;

    // The list is in the order of the attempts and the first match ends the search, so an earlier
    // candidate wins over a later one that may be nearer.
    for (const Candidate& candidate : _calculation.Situation.AdjustmentPoints) {
        if (candidate->IsReachableInTimeSpan(AdjustmentTimeSpanTypes::Barely)) {
            return plan.SetPositionAndTimeParams(candidate);
        }
    }
}

bool ReturnPlanner::IsCharacterInBallsWay() const {
    const glm::vec3 position = _calculation.CharacterPos();
    if (!IsPositionInTrajectoryCorridor(position, _args)) return false;

    // If the bounce lies behind the character, the ball reaches him in the air. A serve also
    // counts when just the top of its arc after the bounce is behind him, since it can hit him
    // while still rising.
    return _calculation.IsBehind(_args.BallTargetPos, position) ||
           (_args.IsServeShot && _calculation.IsBehind(_calculation.AfterBounce(0, 2).top.position, position));
}

// The candidates

AdjustmentPoint ReturnPlanner::CalcDefaultAfterBounceAdjustmentPoint() const {
    // A lob is met before its bounce, a little under the greatest smash height. Just one branch is
    // evaluated, so a lob draws no random height.
    const bool isLob = _args.IncomingShotType == ShotTypes::Lob;
    const flight::FlightSummary arc =
        isLob ? _calculation.BeforeBounce(_calculation.Evaluator.GetMaxSmashHeight(1) - 0.5f)
              : _calculation.AfterBounce(CalcDefaultAfterbounceHeight());

    std::optional<AdjustmentPoint> best;
    // The order of these calls is the order of preference: once one point is comfortable, the
    // later calls return without evaluating theirs.
    CalcDefaultAfterbouncePointForPositionInTime(arc.falling, AdjustmentSubType::Afterbounce_Falling, best);
    CalcDefaultAfterbouncePointForPositionInTime(arc.top, AdjustmentSubType::Afterbounce_Top, best);
    CalcDefaultAfterbouncePointForPositionInTime(arc.rising, AdjustmentSubType::Afterbounce_Rising, best);
    CalcDefaultAfterbouncePointForPositionInTime(_args.LowestReturnPoint.rising,
                                                 AdjustmentSubType::Afterbounce_FailsaveRising, best);

    // Where the ball crosses the character's own depth, so that he mostly has to run sideways.
    const glm::vec3 level =
        CalculateTrajectoryIntersetionWithBuffer(_calculation.CharacterPos().z, _args, _calculation.Side);
    if (_args.IsPositionBeforeLowestReturnPoint(level, _calculation.Side)) {
        const flight::PositionInTime meeting = _calculation.ClosestTo(level);
        // If the bounce is behind the meeting point, the ball would be met before it bounces,
        // which is not a stroke for this search.
        if (!_calculation.IsBehind(_args.BallTargetPos, meeting.position)) {
            CalcDefaultAfterbouncePointForPositionInTime(meeting, AdjustmentSubType::Afterbounce_Sidemove, best);
        }
    }
    // Nothing was kept if each meeting was missing or too far from the net. The top of the arc is
    // then evaluated without that distance limit.
    return best ? std::move(*best)
                : _calculation.Evaluate(
                      arc.top, isLob ? AdjustmentSubType::DefaultVolley : AdjustmentSubType::DefaultAfterBounce);
}

/// By chance, so that no two returns of the same ball look alike.
float ReturnPlanner::CalcDefaultAfterbounceHeight() const {
    const CharacterAutoAjustment& settings = *_calculation.Character.AutoAjustment;
    // A fixed height returns before the draw, so the gameplay generator does not advance.
    if (settings.UseCustomAfterbaunceReturnHeight) return settings.CustomAfterbounceReturnHeight;

    // The clamp keeps the range from turning over. A ball that bounces up to only 0.2 gives 0.3
    // for both ends, so the result is 0.3 whatever is drawn, but the draw still takes place.
    constexpr float lowest = MIN_HEIGHT_FOR_DEFAULT_AFTERBOUNCE_POINT;
    const float highest = engine::Clamp(_args.LowestReturnPoint.top.position.y, lowest,
                                        CandidateEvaluator::MAX_BALL_HEIGHT_FOR_GENERAL_SHOT);
    return lowest + (highest - lowest) * Grid::GameplayRandomGenerator->GetRandomValue();
}

void ReturnPlanner::CalcDefaultAfterbouncePointForPositionInTime(const std::optional<flight::PositionInTime>& meeting,
                                                                 AdjustmentSubType type,
                                                                 std::optional<AdjustmentPoint>& best) const {
    // An empty meeting means that the ball does not pass the wanted height in that direction.
    if (!meeting || CalcDistanceToNet(meeting->position) > MAX_DISTANCE_FOR_SHOT_FROM_BASE_LINE) return;
    if (best && best->IsComfortablyReachable()) return;

    AdjustmentPoint point = _calculation.Evaluate(*meeting, type);
    // Has to precede the move below. With the switch on, the losers enter the list too, where
    // TakeDifficultShot and the search for the slowest point can find them.
    if (CharacterAutoAjustment::CalculateAllPossibleAdjustmentPoints) _calculation.Situation.Add(point);
    // The best so far is not comfortable at this point, so a comfortable one replaces it at once,
    // and a reachable one replaces an unreachable one. Between equals the earlier stays.
    if (!best || point.IsComfortablyReachable() || (point.IsReachable() && !best->IsReachable()))
        best = std::move(point);
}

Candidate ReturnPlanner::CalcSmashAdjustmentPoint() const {
    const flight::FlightSummary arc = _calculation.BeforeBounce(_calculation.Evaluator.GetMaxSmashHeight(0.9f));
    // A ball that stays at or below this height can be played with a general shot, so no smash is
    // tried.
    if (arc.top.position.y <= CandidateEvaluator::MAX_BALL_HEIGHT_FOR_GENERAL_SHOT) return nullptr;

    const Candidate rising = _calculation.Consider(arc.rising, AdjustmentSubType::RisingSmashOptimal);
    const Candidate falling = _calculation.Consider(arc.falling, AdjustmentSubType::FallingSmashOptimal);
    const Candidate top = _calculation.Consider(arc.top, AdjustmentSubType::TopSmash);
    _calculation.Consider(_calculation.BeforeBounce(2.3f).falling,
                          AdjustmentSubType::FallingOverheadOptimal);  // for the fallbacks
    const Candidate projection =
        _calculation.Consider(_calculation.ClosestTo(_args.CharacterProjection()), AdjustmentSubType::ProjectionSmash);
    const Candidate lowest = _calculation.Consider(
        _calculation.BeforeBounce(CandidateEvaluator::MAX_BALL_HEIGHT_FOR_GENERAL_SHOT + 0.1f).falling,
        AdjustmentSubType::LowestSamshPoint);

    // The nearest point of the flight can be almost on the ground or past the last place for a
    // return, unlike the points chosen by height. It has to be marked before the loop below makes
    // its choice.
    const glm::vec3 ball = projection->BallReturnPos;
    if (ball.y < 0.4f || !_args.IsPositionBeforeLowestReturnPoint(ball, _calculation.Side)) {
        projection->IsReachableByBounce = false;
    }

    // Listed by preference, not by time or distance. The rising, falling and lowest entries can be
    // null when the ball does not pass their height.
    for (const Candidate& smash : {rising, falling, top, projection, lowest}) {
        if (smash && smash->IsSmashAndReachable()) return smash;
    }
    return nullptr;
}

Candidate ReturnPlanner::CalcLobAdjustmentPoint() const {
    const flight::FlightSummary arc = _calculation.AfterBounce(1);
    const Candidate rising = _calculation.Consider(arc.rising, AdjustmentSubType::RiseAfterBounceLob);
    const Candidate top = _calculation.Consider(arc.top, AdjustmentSubType::TopAfterBounceLob);
    const Candidate falling = _calculation.Consider(arc.falling, AdjustmentSubType::FallAfterBounceLob);

    // Rising comes first, then the top, then falling. If only falling is comfortable it is taken;
    // if none is, the top is returned, so the caller still gets a point.
    if (IsComfortable(rising)) return rising;
    return !IsComfortable(top) && IsComfortable(falling) ? falling : top;
}

// What follows from the decision

void ReturnPlanner::Complete(AdjustmentParametrs& plan) const {
    const AdjustmentPoint& point = *plan.AdjustmentPoint;
    // The trajectory fallback counts as lost even when it can be reached.
    const bool isLost = !point.IsReachable() || point.PointType == AdjustmentSubType::TrajectoryFailsaveShot;

    plan.CalcIsVolleyAdjustment(_args.BallTargetPos, _calculation.Side);
    plan.CharacterShotType = _args.CharacterShotType;
    // Compares depths to tell the two halves of the flight apart: with a bounce 8 from the net,
    // contact at 10.5 is after it and contact at 6 is a volley.
    plan.IsBallReturnPositionAfterbounce =
        CalcDistanceToNet(point.BallReturnPos) > CalcDistanceToNet(_args.BallTargetPos);
    plan.IsDeepLobDisapointmentAdjustment =
        isLost && point.LobDisapointmentType != LobResponceDisapointmentTypes::None &&
        point.LobDisapointmentType != LobResponceDisapointmentTypes::RunToAfterbounce;
    SetMinimumSpeedForAutoadjustmentParametrs(plan);
    plan.IsMissingBall = _calculation.Ball.IsBallFlyingOutOrHittingNet();
    plan.DirectionChangeAmount = CalcShotDirectionChange(point.BallReturnPos, _args);
}

// Finds the playable candidate that asks for the least speed, whether or not it is the one that
// was chosen.
void ReturnPlanner::SetMinimumSpeedForAutoadjustmentParametrs(AdjustmentParametrs& plan) const {
    Candidate slowest;
    for (const Candidate& candidate : _calculation.Situation.AdjustmentPoints) {
        // Written as a negation so that a NaN speed is rejected together with zero and negative
        // ones.
        if (!candidate->IsPlayable() || !(candidate->DesiredSpeed > 0)) continue;
        if (!slowest || candidate->DesiredSpeed < slowest->DesiredSpeed) slowest = candidate;
    }

    plan.IsSpeedModifiedWithStamina = _args.IsSpeedModifiedWithStamina;
    plan.ModifiedCharacterSpeed = _args.CharacterSpeedModifier * _calculation.Character.RunningSpeed();
    if (slowest) plan.ClosestPointDesiredSpeed = slowest->DesiredSpeed;
    // After a failure this names the slowest playable candidate instead, and it is null if there
    // is none.
    _calculation.Situation.SelectedAdjustmentPoint = plan.IsAutoAdjustmentSuccessful() ? plan.AdjustmentPoint : slowest;
}

void ReturnPlanner::Check(AdjustmentParametrs& plan) const {
    IBugReportService& reporter = *Grid::BugReporter;
    reporter.AutobugAssertion(CalcDistanceToNet(plan.CharacterMovePos) < 0.1f,
                              "Adjustment position is too close to net");

    // Comes before the height test, so that the test sees the replacement position. Comparisons
    // with NaN are false, so the distance test above cannot notice one.
    if (glm::any(glm::isnan(plan.CharacterMovePos))) {
        reporter.SendAutoReport("Adjustment position is NaN");
        plan.SetPositionAndTimeParams(
            std::make_shared<AdjustmentPoint>(Fallbacks::GetUndefiendAdjustmentPoint(_calculation)));
    }
    // The height is reported but left as it is.
    if (!engine::Approximately(plan.CharacterMovePos.y, 0)) {
        reporter.SendAutoReport("Adjustment position height is not null",
                                engine::Format("Height: {0}", plan.CharacterMovePos.y));
    }
}

}  // namespace AutoAdjustment
