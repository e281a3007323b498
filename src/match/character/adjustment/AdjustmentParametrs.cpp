/*
 * Copies a chosen candidate into the plan and decides whether the plan is a volley. That decision
 * reads the smash flag and ball position set by the copy, so it has to be made again after another
 * candidate is taken over.
 */
#include "match/character/adjustment/AdjustmentParametrs.h"

#include "match/character/adjustment/AutoAdjustmentUtils.h"

namespace AutoAdjustment {

void AdjustmentParametrs::SetPositionAndTimeParams(std::shared_ptr<AutoAdjustment::AdjustmentPoint> point) {
    HandPositioningType = point->HandType;
    CharacterMovePos = point->CharacterPos;
    TimeToBallReachReturnPoint = point->BallTimeToReachReturnPoint;
    BallPosAtReturnPoint = point->BallReturnPos;
    AdjustmentSubType = point->PointType;
    TimeSpanType = point->TimeSpanType;
    IsReachableByBounce = point->IsReachableByBounce;
    IsSmash = point->IsSmashPoint;
    // Must stay last: the copies above read through the pointer, which is null after the move.
    AdjustmentPoint = std::move(point);
}

void AdjustmentParametrs::CalcIsVolleyAdjustment(glm::vec3 bouncePos, PlayerCourtSides side) {
    // On the bottom side a bounce at z -8 and a return at z -5 make a volley.
    IsVolleyAdjustment =
        !IsSmash && AutoAdjustmentUtils::IsPosition1FartherFromNetThenPosition2(bouncePos, BallPosAtReturnPoint, side);
}

}  // namespace AutoAdjustment
