/*
 * Sorts a move into direction, distance and speed classes, read off one direction in turns (0
 * forwards, 0.25 right, 0.5 backwards, 0.75 left) and one distance, both of which must be filled
 * in before Categorise runs.
 */
#include "match/character/motion/MotionCategories.h"

#include "match/character/animation/AnimationUtils.h"

namespace {

DistanceCategory CategoryOfDistance(float distance) {
    if (distance > MotionCategories::MID_DISTANCE_RADIUS) return DistanceCategory::Far;
    return distance >= MotionCategories::NEAR_DISTANCE_RADIUS ? DistanceCategory::Mid : DistanceCategory::Near;
}

SpeedCategory CategoryOfSpeed(float speed) {
    // A speed of exactly 4 is still Urgent and exactly 2 still Natural, while exactly 1 already
    // counts as Natural.
    if (speed > 4) return SpeedCategory::Fast;
    if (speed > 2) return SpeedCategory::Urgent;
    return speed >= 1 ? SpeedCategory::Natural : SpeedCategory::Preparation;
}

}  // namespace

void MotionCategories::Categorise(float moveTime) {
    const float a = TargetDirection;
    // Straight means within 0.045 of 0, 0.5 or 1, so a pure sideways move at 0.25 is Lateral yet
    // not StraightForward.
    const bool isOblique = (a > 0.045f && a < 0.455f) || (a > 0.545f && a < 0.955f);
    const bool isLateral = IsDirectionToRight(a) || IsDirectionToLeft(a);

    MovementSubCategory = isOblique ? ::MovementSubCategory::None : ::MovementSubCategory::StraightForward;
    MovementCategory = isLateral ? ::MovementCategory::Lateral : ::MovementCategory::NotLateral;
    DirectionCategory = a > 0.25f && a < 0.75f ? ::DirectionCategory::Backwards : ::DirectionCategory::Forwards;
    DistanceCategory = CategoryOfDistance(DistanceToCover);
    SpeedCategory = CategoryOfSpeed(DistanceToCover / moveTime);
}

bool MotionCategories::IsPreviousStateServe() const {
    return AnimationUtils::IsServeMovement(PreviousMovementState);
}

float MotionCategories::DirectionDifference() const {
    return AnimationUtils::CaclDirectionDifference(PreviousDirection, TargetDirection);
}
