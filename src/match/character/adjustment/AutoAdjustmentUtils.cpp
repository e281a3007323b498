/*
 * Answers geometric questions about court depth and the ball's line on the ground, sorts swings
 * and meeting types into groups, and maps a swing and a hand to the movement state that plays it.
 * The functions keep no state of their own, but those that need the court's centre read it from
 * Grid::ENV, which must be set before they are called. Depth comparisons mirror their signs by
 * side, so that callers can think in terms of towards and away from the net.
 */
#include "match/character/adjustment/AutoAdjustmentUtils.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "core/util/Geometry.h"
#include "engine/base/Exception.h"
#include "engine/base/Format.h"
#include "engine/math/Math.h"
#include "match/character/adjustment/AdjustmentCalculationArgs.h"
#include "match/character/adjustment/AdjustmentParametrs.h"
#include "match/physics/Ball.h"
#include "match/physics/court/Area.h"
#include "match/physics/court/CourtAreas.h"
#include "presentation/club/EnviromentController.h"

namespace AutoAdjustmentUtils {

glm::vec3 CourtCenter() {
    return Grid::ENV->CourtAreas().CourtCenter;
}

float CalcDistanceToNet(glm::vec3 position) {
    // Unsigned, so both halves give the same value; the width does not count.
    return std::abs(CourtCenter().z - position.z);
}

float CalcDistanceToCourtCenterAxis(glm::vec3 position) {
    return std::abs(CourtCenter().x - position.x);
}

float CalcDistanceToVector(glm::vec3 start, glm::vec3 end, glm::vec3 target) {
    return glm::distance(target, Geometry::getPerpendicular(start, end, target));
}

float CalcDistanceToVector_XZPlane(glm::vec3 start, glm::vec3 end, glm::vec3 target) {
    // All three points are flattened first, so that the height of the ball does not add to the
    // distance.
    return CalcDistanceToVector(engine::Flat(start), engine::Flat(end), engine::Flat(target));
}

float CalcRelativeDepth(glm::vec3 from, glm::vec3 to, PlayerCourtSides side) {
    // From z -10 to z -4 on the bottom side gives 6, and so does z 10 to z 4 on the top side. The
    // result is negative when the second point lies farther back.
    return IsBottom(side) ? to.z - from.z : from.z - to.z;
}

bool IsPosition1FartherFromNetThenPosition2(glm::vec3 position1, glm::vec3 position2, PlayerCourtSides side,
                                            float shift) {
    // The comparison is strict. On the bottom side z -12 against z -11 is farther back with a
    // shift of 0.5, since -11.5 < -11, but not with a shift of 1.
    return IsBottom(side) ? position1.z + shift < position2.z : position2.z < position1.z - shift;
}

bool IsPositionInDepthBuffer(glm::vec3 position, float centerDepth, float towardsNet, float awayFromNet,
                             PlayerCourtSides side) {
    // The centre is a z coordinate, not a distance from the net. Away from the net means smaller z
    // at the bottom and larger z at the top, so the two reaches swap. With 2 towards the net and 1
    // away, a centre of -10 gives -11 to -8 at the bottom, and a centre of 10 gives 8 to 11 at the
    // top.
    const float below = IsBottom(side) ? awayFromNet : towardsNet, above = IsBottom(side) ? towardsNet : awayFromNet;
    return centerDepth - below < position.z && position.z < centerDepth + above;
}

bool IsPositionBehindDepthBuffer(glm::vec3 position, float centerDepth, float awayFromNet, PlayerCourtSides side) {
    // A position exactly on the rear edge is neither behind the band nor inside it.
    return IsBottom(side) ? position.z < centerDepth - awayFromNet : position.z > centerDepth + awayFromNet;
}

bool IsPositionBeforeBounce(glm::vec3 position, const Ball& ball, glm::vec3 courtCenter) {
    // Both distances are unsigned, so no side is needed, but the answer orders the two points
    // along the flight only if they are on the same half.
    return std::abs(ball.Parametrs->ExitPoint().z - courtCenter.z) > std::abs(position.z - courtCenter.z);
}

bool IsPositionInTrajectoryCorridor(glm::vec3 position, const AdjustmentCalculationArgs& args) {
    // The line is endless, so positions behind the strike or beyond the bounce can count as well;
    // a distance of exactly the width still does.
    return CalcDistanceToVector_XZPlane(args.BallStartPos, args.BallTargetPos, position) <= NEAR_TRAJECTORY_AREA_WIDTH;
}

glm::vec3 CalculateTrajectoryCrossingAtDepth(float depth, const AdjustmentCalculationArgs& args) {
    // Points are given as x and z here; the depth line runs across the court from x -100 to x 100.
    const auto crossing = Area::LineIntersectionPoint(
        {-100, depth}, {100, depth}, Geometry::toVector2(args.BallStartPos), Geometry::toVector2(args.BallTargetPos));
    if (!crossing) throw engine::Exception("Ball Trajectory Doesn't Intersect With Buffer Area");
    return Geometry::toVector3(*crossing);
}

glm::vec3 CalculateTrajectoryIntersetionWithBuffer(float bufferDepth, const AdjustmentCalculationArgs& args,
                                                   PlayerCourtSides side) {
    // The sign of the buffer is dropped and the side alone picks the half. With the court's centre
    // at z 0, a buffer of 2 means z -2 at the bottom and z 2 at the top.
    const float offset = IsBottom(side) ? -std::abs(bufferDepth) : std::abs(bufferDepth);
    return CalculateTrajectoryCrossingAtDepth(CourtCenter().z + offset, args);
}

float CalcShotDirectionChange(glm::vec3 newShotStart, const AdjustmentCalculationArgs& args) {
    if (!args.NextShotPosition) return 0;

    const glm::vec3 incoming = engine::Normalize(args.BallTargetPos_XZPlane - args.BallStartPos_XZPlane);
    // The second vector points from the next target back to the striker, against the flight of the
    // next shot. For a ball coming in along -z, a return along +z gives two equal directions and
    // 0, a shot at a right angle gives 0.5, and one that goes on along -z gives 1.
    return engine::Angle(incoming, engine::Normalize(newShotStart - *args.NextShotPosition)) / 180;
}

bool IsSmashAdjustmentType(AdjustmentSubType type) {
    using enum AdjustmentSubType;
    // LowestSamshPoint and FallingOverheadOptimal do not count as smashes here.
    return type == RisingSmashOptimal || type == FallingSmashOptimal || type == TopSmash || type == ProjectionSmash;
}

bool IsGeneralVolleyAdjustmentShotType(AdjustmentShotTypes swing) {
    return swing == AdjustmentShotTypes::Volley || swing == AdjustmentShotTypes::AdjustmentVolley;
}

bool IsQuickVolleyAdjustmentShotType(AdjustmentShotTypes swing) {
    using enum AdjustmentShotTypes;
    // Shares no swing with the general volleys above; stretch, close and half volleys belong to
    // neither group.
    return swing == QuickVolley || swing == LowVolley || swing == ForwardVolley;
}

bool IsTwoStateShotType(AdjustmentShotTypes swing) {
    using enum AdjustmentShotTypes;
    // AdjustmentVolley and BackpedalingAdjustmentForehand are not in this group, despite their
    // names.
    return swing == AdjustmentTopspin || swing == AdjustmentOverhead || swing == AdjustmentSmash;
}

MovementState GetShotMovementState(const AutoAdjustment::AdjustmentParametrs& plan) {
    // Swing and hand both come from the shared point, not from the plan's own copy of the hand.
    return GetShotMovementState(plan.AdjustmentPoint->AdjustmentShotType, plan.AdjustmentPoint->HandType);
}

MovementState GetShotMovementState(AdjustmentShotTypes shotType, ShotHandTypes handType) {
    using enum MovementState;
    const bool isForehand = handType == ShotHandTypes::Forehand;
    // The case labels are qualified because names such as Smash and ReverseForehand exist in both
    // enums, and the bare ones mean movement states. There is no default label, which lets
    // compilers warn about a swing without a case.
    switch (shotType) {
        case AdjustmentShotTypes::Topspin: return isForehand ? TopspinForehandShot : TopspinBackhandShot;
        case AdjustmentShotTypes::Slice: return isForehand ? SliceForehandShot : SliceBackhandShot;
        case AdjustmentShotTypes::Flat: return isForehand ? FlatForehandShot : FlatBackhandShot;
        case AdjustmentShotTypes::Volley:
        case AdjustmentShotTypes::Difficult_Swing: return isForehand ? VolleyForehandShot : VolleyBackhandShot;
        // One state serves both hands, so the hand is ignored; the same goes for AdjustmentSmash.
        case AdjustmentShotTypes::Smash: return Smash;
        case AdjustmentShotTypes::Lob: return isForehand ? LobForehand : LobBackhand;
        case AdjustmentShotTypes::Difficult_No_Swing:
        case AdjustmentShotTypes::Difficult_NoRootMotion:
            return isForehand ? VolleyForehand_Updated : VolleyBackhand_Updated;
        case AdjustmentShotTypes::Overhead: return isForehand ? OverheadForehand : OverheadBackhand;
        // Only the forehand has a state of its own; the backhand uses that of the plain volley.
        case AdjustmentShotTypes::AdjustmentVolley: return isForehand ? AdjustmentVolleyForehand : VolleyBackhandShot;
        case AdjustmentShotTypes::LowTopspin: return isForehand ? LowTopspinForehandShot : LowTopspinBackhandShot;
        case AdjustmentShotTypes::AdjustmentTopspin:
            return isForehand ? AdjustmenntTopspinForehand : AdjustmentTopspinBackhand;
        // This swing and the next two return a forehand state whatever hand is passed.
        case AdjustmentShotTypes::ReverseForehand: return ReverseForehand;
        case AdjustmentShotTypes::BackpedalingAdjustmentForehand: return BackpedalingAdjustmentForehand;
        case AdjustmentShotTypes::TopspinForehandWide: return TopspinForehandWide;
        case AdjustmentShotTypes::QuickVolley: return isForehand ? QuickVolleyForehand : QuickVolleyBackhand;
        case AdjustmentShotTypes::LowVolley: return isForehand ? LowVolleyForehand : LowVolleyBackhand;
        case AdjustmentShotTypes::StretchVolley:
        case AdjustmentShotTypes::DifficultStretch: return isForehand ? StretchVolleyForehand : StretchVolleyBackhand;
        case AdjustmentShotTypes::ForwardVolley: return isForehand ? ForwardVolleyForehand : ForwardVolleyBackhand;
        case AdjustmentShotTypes::DifficultServe:
            return isForehand ? ServeReturnDifficultForehand : ServeReturnDifficultBackhand;
        case AdjustmentShotTypes::DifficultStretchVolley:
            return isForehand ? DifficultStretchVolleyForehand : DifficultStretchVolleyBackhand;
        case AdjustmentShotTypes::CloseVolley: return isForehand ? CloseVolleyForehand : CloseVolleyBackhand;
        case AdjustmentShotTypes::HalfVolley: return isForehand ? HalfVolleyForehand : HalfVolleyBackhand;
        case AdjustmentShotTypes::HalfVolleyForwards:
            return isForehand ? HalfVolleyForwardsForehand : HalfVolleyForwardsBackhand;
        case AdjustmentShotTypes::AdjustmentOverhead:
            return isForehand ? AdjustmentOverheadForehand : AdjustmentOverheadBackhand;
        case AdjustmentShotTypes::AdjustmentSmash: return AdjustmentSmash;
        case AdjustmentShotTypes::ShotWithSprint: return isForehand ? ShotWithSprintForehand : ShotWithSprintBackhand;
        case AdjustmentShotTypes::None: break;
    }
    // Reached by None and by any number outside the enum.
    throw engine::Exception(engine::Format("Shot Type Is Not Supported: {0}", shotType));
}

}  // namespace AutoAdjustmentUtils
