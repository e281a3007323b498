/*
 * Finds where to meet the ball before it bounces. The constructor evaluates a volley at a
 * convenient height and places two rivals near the ball's ground line. SelectVolleyAdjustmentPoint
 * weighs the three by their detour, first without allowing a retreat and then with it, and
 * FallBack takes over when both passes fail. Each evaluation overwrites the shared candidate, so a
 * failed pass can still change what the next one starts from.
 */
#include "match/character/adjustment/VolleySelection.h"

#include "core/types/GameplayExtentions.h"
#include "core/util/Geometry.h"
#include "engine/math/Math.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/model/Character.h"
#include "match/character/motion/CharacterMotion.h"

using namespace AutoAdjustmentUtils;
using Geometry::toVector2;
using Geometry::toVector3;

namespace AutoAdjustment {
namespace {

// Measured on the ground; places closer to the bounce are refused in both passes.
constexpr float MinDistanceFromBounce = 1.3f;

}  // namespace

AdjustmentPoint VolleySelection::CalcDefaultVolleyAdjustmentPoint(const Calculation& calculation) {
    VolleySelection selection(calculation);
    const bool isFound = selection.SelectVolleyAdjustmentPoint(/*isSoftRestriction*/ true) ||
                         selection.SelectVolleyAdjustmentPoint(/*isSoftRestriction*/ false);
    if (!isFound) selection.FallBack();
    return std::move(selection._candidate);
}

VolleySelection::VolleySelection(const Calculation& calculation) : _calculation(calculation) {
    const CharacterMotion& motion = *calculation.Character.Motion();
    // The next motion counts before the one being executed, and the present position is used when
    // there is neither.
    _reference =
        motion.NextMotionPosition().value_or(motion.ExecutedMotionPosition().value_or(calculation.CharacterPos()));

    // A ball that climbs to only 0.8 does not fall through 1, so its fall through 0.5 is used. If
    // that is missing too, the top of the arc serves.
    const flight::FlightSummary hip = calculation.BeforeBounce(1), knee = calculation.BeforeBounce(0.5f);
    _candidate =
        calculation.Evaluate(hip.falling.value_or(knee.falling.value_or(hip.top)), AdjustmentSubType::OffsetVolley);
    _offsetPos = _candidate.BallReturnPos;

    // The correction can push a place off the ball's line; TryVolleyAt therefore looks up the
    // nearest point of the flight again.
    const auto allowed = [&](glm::vec2 position) {
        return calculation.CorrectPosWithNetBuffer(motion.CorrectMovePoint(toVector3(position)));
    };
    const glm::vec2 start = toVector2(calculation.Args.BallStartPos),
                    bounce = toVector2(calculation.Args.BallTargetPos);
    _projectionPos = allowed(Geometry::project2segment(toVector2(calculation.CharacterPos()), start, bounce));
    // Follows the line to the depth of the reference. With the shot at depth 10, the bounce at -8
    // and the reference at -5, the factor is 3 / 18, a sixth of the way back from the bounce. The
    // two ends must differ in depth.
    _sidemovePos = allowed(bounce + (start - bounce) * (_reference.z - bounce.y) / (start.y - bounce.y));
}

bool VolleySelection::SelectVolleyAdjustmentPoint(bool isSoftRestriction) {
    // Infinity marks a forbidden place, so it loses to a permitted one. Squared lengths are enough
    // for comparing.
    const auto detour = [&](glm::vec3 position) {
        if (!CanUsePositionForVolleyAdjustment(position, isSoftRestriction)) return engine::Infinity;
        return engine::SqrLength(toVector2(position) - toVector2(_reference));
    };
    const float offset = detour(_offsetPos), projection = detour(_projectionPos), sidemove = detour(_sidemovePos);
    if (std::isinf(offset) && std::isinf(projection) && std::isinf(sidemove)) return false;

    // A comfortable offset volley wins even if a rival has the shorter detour. If it is not
    // comfortable but still the nearest, neither rival is tried and the pass fails.
    if (!std::isinf(offset) && _candidate.IsComfortablyReachable()) return true;
    if (projection <= offset && projection <= sidemove &&
        TryVolleyAt(_projectionPos, AdjustmentSubType::ProjectionVolley)) {
        return true;
    }
    return sidemove <= offset && TryVolleyAt(_sidemovePos, AdjustmentSubType::SideMoveVolley);
}

bool VolleySelection::CanUsePositionForVolleyAdjustment(glm::vec3 position, bool isSoftRestriction) const {
    // Refuses a place farther from the net than where the character stands now.
    if (isSoftRestriction && CalcDistanceToNet(position) > CalcDistanceToNet(_calculation.CharacterPos())) return false;
    return glm::distance(toVector2(position), toVector2(_calculation.Args.BallTargetPos)) >= MinDistanceFromBounce;
}

bool VolleySelection::TryVolleyAt(glm::vec3 position, AdjustmentSubType type) {
    // These checks come before the evaluation, so a refused place leaves the previous candidate
    // untouched.
    if (!IsPositionBeforeBounce(position, _calculation.Ball, CourtCenter())) return false;
    if (!IsPositionOnCourtSide(Invert(_calculation.Args.ShotFromSide), position)) return false;

    const flight::PositionInTime meeting = _calculation.ClosestTo(position);
    if (!(meeting.position.y > CandidateEvaluator::MIN_HEIGHT_FOR_BALL_RETURN)) return false;

    _candidate = _calculation.Evaluate(meeting, type);
    return _candidate.IsReachable();
}

void VolleySelection::FallBack() {
    const glm::vec3 crossing =
        CalculateTrajectoryIntersetionWithBuffer(VOLLEY_PREFER_DEPTH_FROM_NET, _calculation.Args, _calculation.Side);
    _candidate = _calculation.Evaluate(_calculation.ClosestTo(crossing), AdjustmentSubType::AreaFailsaveVolley);
    // Holds if the ball is met before it comes to its lowest return position.
    _candidate.IsReachableByBounce =
        _calculation.IsBehind(_calculation.CalcLowestReturnPositionInTime().position, _candidate.BallReturnPos);
    if (_candidate.IsReachable()) return;

    // If the ball does not fall through this height before the bounce, the unreachable volley from
    // above remains the answer.
    if (const auto lastMoment = _calculation.BeforeBounce(0.11f).falling) {
        _candidate = _calculation.Evaluate(*lastMoment, AdjustmentSubType::HeightFailsaveVolley);
    }
}

}  // namespace AutoAdjustment
