/*
 * Derives the ground geometry of one return from the strike, the target and the character's
 * position, and answers questions about it. The constructor sets this geometry alone; the side,
 * shot types, delays and LowestReturnPoint keep their defaults until they are assigned. The depth
 * check therefore gives false until that summary is filled.
 */
#include "match/character/adjustment/AdjustmentCalculationArgs.h"

#include "core/util/Geometry.h"
#include "engine/base/Format.h"
#include "engine/math/Math.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"

// The distance is worked out once from the arguments, so it does not follow later changes to the
// position fields.
AdjustmentCalculationArgs::AdjustmentCalculationArgs(glm::vec3 ballStart, glm::vec3 ballTarget, glm::vec3 characterPos)
    : BallStartPos(ballStart),
      BallTargetPos(ballTarget),
      BallStartPos_XZPlane(engine::Flat(ballStart)),
      BallTargetPos_XZPlane(engine::Flat(ballTarget)),
      CurrentCharacterPos_XZPlane(engine::Flat(characterPos)),
      CharacterDistanceToTrajectory(
          AutoAdjustmentUtils::CalcDistanceToVector_XZPlane(ballStart, ballTarget, characterPos)) {}

bool AdjustmentCalculationArgs::IsPositionBeforeLowestReturnPoint(glm::vec3 position, PlayerCourtSides side) const {
    // Only the falling pass counts: without one the answer is false, even if a rising pass exists.
    // Equal depth is false too.
    const auto& last = LowestReturnPoint.falling;
    return last && AutoAdjustmentUtils::IsPosition1FartherFromNetThenPosition2(last->position, position, side);
}

glm::vec3 AdjustmentCalculationArgs::CharacterProjection() const {
    // The line is not cut off at its ends, so the foot can lie beyond the bounce.
    return Geometry::getPerpendicular(BallStartPos_XZPlane, BallTargetPos_XZPlane, CurrentCharacterPos_XZPlane);
}

std::string AdjustmentCalculationArgs::GetLog() const {
    return engine::Format(
        "Ball: {0} to {1}\nFrom: {2}\nServe: {3}\nIncoming: {4} {5}\nDelays: {6}, before the bounce {7}, after it {8}"
        "\nSpeed modifier: {9}\nCharacter: {10}\nSmash unlocked: {11}\nReverse forehand unlocked: {12}",
        BallStartPos, BallTargetPos, ShotFromSide, IsServeShot, IncomingShotHandType, IncomingShotType, AdjustmentDelay,
        BeforeBounceAdjustmentGameplayDelay, AfterBounceAdjustmentGameplayDelay, CharacterSpeedModifier,
        CurrentCharacterPos_XZPlane, IsSmashUnlocked, IsReverseForehandUnlocked);
}
