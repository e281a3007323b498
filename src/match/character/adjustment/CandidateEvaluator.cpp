#include "match/character/adjustment/CandidateEvaluator.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "data/rules/PlayerDataUtility.h"
#include "engine/math/Math.h"
#include "match/character/adjustment/AdjustmentParametrs.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/character/animation/AnimationCustomTables.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/model/Character.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/physics/court/CourtAreas.h"
#include "presentation/club/EnviromentController.h"

using namespace AutoAdjustmentUtils;

namespace AutoAdjustment {
namespace {

using enum AdjustmentShotTypes;
using Heights = AdjustmentHeightTypes;

bool IsWithinOfNetDirection(float direction, float turns) {
    return direction <= turns || direction >= 1 - turns;
}

bool IsRoughlyTowardsNet(float direction) {
    return direction < 0.2f || direction > 0.8f;
}

/// These have no meaning without their way along the court.
bool NeedsItsStep(AdjustmentShotTypes swing) {
    return swing == Smash || swing == Overhead || swing == ForwardVolley || swing == AdjustmentOverhead ||
           swing == AdjustmentSmash;
}

}  // namespace

CandidateEvaluator::CandidateEvaluator(Character& character, const AdjustmentCalculationArgs& args)
    : _character(character),
      _args(args),
      _side(character.CourtSide()),
      _hand(CharacterAutoAjustment::CalculateShotHandType(args)),
      _spin(character.AutoAjustment->CalcSpinType(args.CharacterShotType)),
      _highestReach(GetMaxSmashHeight(1)),
      _reachability(args, _side, character.RunningSpeed()) {}

float CandidateEvaluator::GetMaxSmashHeight(float smashSkillPerscents) const {
    return PlayerDataUtility::GetMaxSmashHeight(*_character.PlayerData(), smashSkillPerscents);
}

AdjustmentPoint CandidateEvaluator::CalcAdjustmentPoint(const flight::PositionInTime& meeting,
                                                        AdjustmentSubType type) const {
    const Contact contact = Describe(meeting, type);
    const CharacterAutoAjustment& settings = *_character.AutoAjustment;
    if (settings.UseCustomAdjustmentShot) {
        return CalcAdjustmentPointForShotTypeWithAnimationCalculation(contact, settings.CustomAdjustmentShotType);
    }

    // Each swing that is tried takes the place of the one before, also when there is no time for it either.
    std::optional<AdjustmentPoint> point;
    const auto tryIfStillLate = [&](AdjustmentShotTypes swing) {
        const bool isLate = !point || point->TimeSpanType == AdjustmentTimeSpanTypes::NotEnough;
        if (!isLate || !IsAdjustmentPointMightBeReachableForShotType(contact, swing)) return false;
        point = CalcAdjustmentPointForShotTypeWithAnimationCalculation(contact, swing);
        return true;
    };

    if (type != AdjustmentSubType::MinimumMoveDistanceFailsave) {
        tryIfStillLate(GetExtraPerfectShotType(contact));
        const bool triedPerfect = tryIfStillLate(GetPerfectPointShotType(contact));
        if (triedPerfect && !contact.IsSmash() && point->TimeSpanType != AdjustmentTimeSpanTypes::Perfect) {
            const bool isForwards = contact.MoveDirection <= 0.15f || contact.MoveDirection >= 0.85f;
            point = CalcAdjustmentPointForShotTypeWithAnimationCalculation(
                contact, isForwards ? HalfVolleyForwards : HalfVolley);
        }
    }
    if (!contact.IsSmash()) tryIfStillLate(GetDifficultShotType(contact));

    return point ? std::move(*point) : GetUnreachableAdjustmentPoint(contact);
}

CandidateEvaluator::Contact CandidateEvaluator::Describe(const flight::PositionInTime& meeting,
                                                         AdjustmentSubType type) const {
    const glm::vec3 ball = meeting.position;
    const bool isBeforeBounce = IsPosition1FartherFromNetThenPosition2(_args.BallTargetPos, ball, _side);
    const float limit = isBeforeBounce && !IsSmashAdjustmentType(type) ? MAX_BALL_HEIGHT_FOR_VOLLEY_SHOT
                                                                       : MAX_BALL_HEIGHT_FOR_GENERAL_SHOT;
    const float lowest =
        type == AdjustmentSubType::HeightFailsaveVolley ? MIN_HEIGHT_FOR_FAILSAVE_VOLLEY : MIN_HEIGHT_FOR_BALL_RETURN;

    Heights height = Heights::Low;
    if (ball.y > LOW_TOPSPIN_MAX_HEIGHT) height = Heights::Normal;
    if (ball.y > limit) height = Heights::High;
    if (ball.y > HIGH_BALL_RETURN_POINT_HEIGHT) height = Heights::Smash;

    return {.Type = type,
            .Ball = ball,
            .Ground = engine::Flat(ball),
            .Time = meeting.time - _args.AdjustmentDelay,
            .MoveDirection = DirectionTo(engine::Flat(ball)),
            .IsBeforeBounce = isBeforeBounce,
            .Height = height,
            .IsReachableByHeight = ball.y > lowest && ball.y < _highestReach};
}

// The three proposals

AdjustmentShotTypes CandidateEvaluator::GetExtraPerfectShotType(const Contact& contact) const {
    const float direction = contact.MoveDirection;
    const bool isForehand = _hand == ShotHandTypes::Forehand;

    if (_spin == SpinType::Backspin || _args.CharacterShotType == ShotTypes::Lob) return None;
    if (contact.IsVolley()) return IsRoughlyTowardsNet(direction) ? AdjustmentVolley : None;
    if (contact.Height == Heights::High) return AdjustmentOverhead;
    if (contact.Height == Heights::Smash) return Smash;
    if (_args.CharacterShotType == ShotTypes::Slice) return Slice;
    if (IsRoughlyTowardsNet(direction)) {
        // The step into the ball may end short, and a ball that is about to bounce again does not come the rest of the
        // way.
        return contact.Type == AdjustmentSubType::LowestReturnPoint ? None : AdjustmentTopspin;
    }

    if (direction > 0.2f && direction < 0.375f) {
        const float width = std::abs(_args.CurrentCharacterPos_XZPlane.x - contact.Ball.x);
        return isForehand && width >= DISTANCE_FOR_WIDE_TOPSPINE_SHOT_BY_X ? TopspinForehandWide : None;
    }
    if (isForehand) return IsDirectionBackwards(direction) ? BackpedalingAdjustmentForehand : None;
    return _args.IsReverseForehandUnlocked ? ReverseForehand : None;
}

AdjustmentShotTypes CandidateEvaluator::GetPerfectPointShotType(const Contact& contact) const {
    if (contact.IsSmash()) return contact.Height == Heights::High ? Overhead : Smash;
    if (_args.CharacterShotType == ShotTypes::Lob) return Lob;

    const bool isLow = contact.Height == Heights::Low;
    if (contact.IsVolley()) {
        if (CanUseSidemoveRootmotionVolley(contact, QuickVolley)) return isLow ? LowVolley : QuickVolley;
        const bool isSideways = contact.MoveDirection >= 0.15f && contact.MoveDirection <= 0.85f;
        return isLow && !isSideways ? ForwardVolley : Volley;
    }

    if (isLow) return LowTopspin;
    switch (_spin) {
        case SpinType::Flat: return Flat;
        case SpinType::Topspin: return Topspin;
        case SpinType::Backspin: return Slice;
    }
    throw engine::Exception("Not Supported Spin Type");
}

AdjustmentShotTypes CandidateEvaluator::GetDifficultShotType(const Contact& contact) const {
    const float depth = CalcDistanceToNet(contact.Ball);
    const bool isGroundStroke = depth > SERVICE_LINE && CalcDistanceToNet(_args.BallTargetPos) < depth &&
                                contact.Type != AdjustmentSubType::MinimumMoveDistanceFailsave;

    if (!isGroundStroke) {
        return CanUseSidemoveRootmotionVolley(contact, DifficultStretchVolley) ? DifficultStretchVolley
                                                                               : Difficult_No_Swing;
    }
    if (_args.IsServeShot) return DifficultServe;
    return CanUseSidemoveRootmotionVolley(contact, DifficultStretch) ? DifficultStretch : Difficult_Swing;
}

/// A lunge to the side is for a ball that is wide and leaves little time.
bool CandidateEvaluator::CanUseSidemoveRootmotionVolley(const Contact& contact, AdjustmentShotTypes swing) const {
    const bool isToSide = AnimationUtils::GetSector(contact.MoveDirection, 4) % 2 == 1;
    if (!(_args.CharacterDistanceToTrajectory > LONG_ROOTMOTION_VOLLEY_TRESHOLD) || !isToSide) return false;

    const bool isShortMove = glm::distance(_args.CurrentCharacterPos_XZPlane, contact.Ground) < 4;
    const float littleTime = swing == DifficultStretchVolley && isShortMove ? 0.1f : 0.3f;
    return CalcAdjustmentPointForShotType(contact, swing).ExtraTime < littleTime;
}

// Where to stand

bool CandidateEvaluator::IsAdjustmentPointMightBeReachableForShotType(const Contact& contact,
                                                                      AdjustmentShotTypes swing) const {
    if (swing == None) return false;

    const glm::vec3 position = CorrectAutoAdjustmentPosition(contact, swing, /*maySkipStep*/ false).Position;
    const bool stepsIntoBall = swing == AdjustmentTopspin || swing == AdjustmentVolley;
    return IsPositionInGameArea(position, contact.Ball) &&
           (!stepsIntoBall || IsWithinOfNetDirection(DirectionTo(position), 0.25f));
}

bool CandidateEvaluator::IsPositionInGameArea(glm::vec3 position, glm::vec3 ball) const {
    if (IsPositionOnCourtSide(Invert(_side), position) || !IsPositionOnCourtSide(_side, ball)) return false;
    if (CalcDistanceToNet(position) < MIN_DISTANCE_TO_NET_FROM_CHARACTER_ADJUSTMENT_POINT) return false;
    if (CalcDistanceToNet(ball) < MIN_DISTANCE_TO_NET_FROM_BALL_RETURN_POINT) return false;

    ball.x += ball.x > 0 ? GAME_AREA_SHIFT_FROM_SIDE : -GAME_AREA_SHIFT_FROM_SIDE;
    return Grid::ENV->CourtAreas().IsPositionInGameArea(ball);
}

CandidateEvaluator::Stance CandidateEvaluator::CorrectAutoAdjustmentPosition(const Contact& contact,
                                                                             AdjustmentShotTypes swing,
                                                                             bool maySkipStep) const {
    const bool isSideVolley =
        contact.Type == AdjustmentSubType::ProjectionVolley || contact.Type == AdjustmentSubType::SideMoveVolley;
    const bool isSideOnly =
        maySkipStep && isSideVolley && !NeedsItsStep(swing) && _args.IncomingShotType != ShotTypes::Lob;

    float direction = -1;
    glm::vec3 shift;
    if (IsTwoStateShotType(swing)) {
        direction = swing == AdjustmentTopspin ? contact.MoveDirection : 0.5f;
        shift = AnimationCustomTables::GetAsjutmentShotAnimationShiftInDirectionInterpolated(direction, _hand, swing);
    } else {
        shift = AnimationCustomTables::GetShotAnimationShift(GetShotMovementState(swing, _hand));
        shift -= engine::Normalize(shift) * SHOT_ANIMATION_ROOTMOTION_VECTOR_CORRECTION;
    }
    if (isSideOnly) shift.z = 0;

    return {IsBottom(_side) ? contact.Ground - shift : contact.Ground + shift, direction, isSideOnly};
}

// One swing

AdjustmentPoint CandidateEvaluator::CalcAdjustmentPointForShotTypeWithAnimationCalculation(
    const Contact& contact, AdjustmentShotTypes swing) const {
    AdjustmentPoint point = CalcAdjustmentPointForShotType(contact, swing);
    CalcAnimationsForAdjustmentPoint(point);

    // Only the motion knows whether the run begins with a turn or a stop, and those cost time.
    const bool hasOverture =
        point.AnimatedMotion->IsTurnSprintMotion() || point.AnimatedMotion->IsStopFromSprintMotion();
    if (!hasOverture || point.TimeSpanType == AdjustmentTimeSpanTypes::NotEnough) return point;
    return CalcAdjustmentPointForShotType(contact, swing, point.AnimatedMotion);
}

AdjustmentPoint CandidateEvaluator::CalcAdjustmentPointForShotType(const Contact& contact, AdjustmentShotTypes swing,
                                                                   std::shared_ptr<const AnimatedMotion> motion) const {
    const Stance stance = CorrectAutoAdjustmentPosition(contact, swing, /*maySkipStep*/ true);
    const DirectionChange change = _character.AnimatedMovementSystem->MotionCycleController().GetDirectionChange(
        stance.Position, _args.CurrentCharacterPos_XZPlane);
    const AdjustmentReachabilityParametrs reach =
        _reachability.CanReachDestinationInTime({.Target = stance.Position,
                                                 .BallTime = contact.Time,
                                                 .Swing = swing,
                                                 .Hand = _hand,
                                                 .DirectionChange = change,
                                                 .IsSideOnly = stance.IsSideOnly,
                                                 .IsBeforeBounce = contact.IsBeforeBounce,
                                                 .Motion = motion.get()});

    return {.PointType = contact.Type,
            .CharacterStartPos = _args.CurrentCharacterPos_XZPlane,
            .CharacterPos = stance.Position,
            .BallReturnPos = contact.Ball,
            .BallTimeToReachReturnPoint = contact.Time,
            .AdjustmentShotType = swing,
            .HandType = swing == ReverseForehand ? ShotHandTypes::Forehand : _hand,
            .SpinType = _spin,
            .ShotDirection = stance.ShotDirection,
            .IsSmashPoint = contact.IsSmash(),
            .IsReachableByDistance = reach.CanReachDestinationInTime,
            .IsReachableByHeight = contact.IsReachableByHeight,
            .TimeSpanType = reach.TimeSpanType,
            .ExtraTime = reach.ExtraTime,
            .MoveTime = reach.MoveTime,
            .DesiredSpeed = reach.DesiredSpeed,
            .TimeBuffer = reach.TimeBuffer,
            .ModifiedCharacterSpeed = reach.ModifiedCharacterSpeed,
            .DirectionChageType = change,
            .AnimatedMotion = std::move(motion)};
}

void CandidateEvaluator::CalcAnimationsForAdjustmentPoint(AdjustmentPoint& point) const {
    MoveParams order =
        MoveParams::Trial(std::make_shared<AdjustmentParametrs>(std::make_shared<AdjustmentPoint>(point)));
    point.AnimatedMotion = std::make_shared<AnimatedMotion>(
        _character.AnimatedMovementSystem->MotionCycleController().CreateMotion(order));
}

AdjustmentPoint CandidateEvaluator::GetUnreachableAdjustmentPoint(const Contact& contact) const {
    return {.PointType = contact.Type,
            .CharacterStartPos = _args.CurrentCharacterPos_XZPlane,
            .CharacterPos = contact.Ground,
            .BallReturnPos = contact.Ball,
            .BallTimeToReachReturnPoint = contact.Time,
            .HandType = _hand};
}

float CandidateEvaluator::DirectionTo(glm::vec3 target) const {
    return AnimationUtils::CalculateAngleToTargetPos(_args.CurrentCharacterPos_XZPlane, target, _side);
}

}  // namespace AutoAdjustment
