#include "match/character/motion/MotionParametrs.h"

#include "match/character/animation/AnimationUtils.h"
#include "match/character/motion/MoveParams.h"

MotionParametrs::MotionParametrs(::MotionCategories categories, const MoveParams& order, PlayerCourtSides courtSide)
    : TargetPos(order.TargetPos),
      StartPos(categories.StartPos),
      CycleState(order.Type),
      TotalTime(order.TotalTime),
      MoveTime(order.MoveTime),
      TotalDistance(categories.DistanceToCover),
      DesiredMotionSpeed(categories.DistanceToCover / order.MoveTime),
      HaveTimeForMotion(order.HaveTimeForMotion),
      CourtSide(courtSide),
      IsAutoAdjustmentMotion(order.IsAutoadjustment()),
      MotionCategories(std::move(categories)) {}

void MotionParametrs::UpdateTargetPos(glm::vec3 target, glm::vec3 currentPos) {
    TargetPos = target;
    MotionCategories.TargetDirection = AnimationUtils::CalculateAngleToTargetPos(currentPos, target, CourtSide);
}

float MotionParametrs::CorrectedDirection(float direction) const {
    if (!IsMotionWithCorrectedDirection) return direction;
    return AnimationUtils::RecalculateDirectionAccordingToBodyOrientation(MotionStartBodyOrientation, direction);
}
