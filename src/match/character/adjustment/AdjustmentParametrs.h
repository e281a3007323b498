#pragma once

#include <glm/glm.hpp>
#include <memory>

#include "core/types/PlayerCourtSides.h"
#include "match/character/adjustment/AdjustmentPoint.h"

namespace AutoAdjustment {

/// A character's plan for one return. The move order, the motion, the ball and all listeners share the one record,
/// and nobody changes it once it is handed out.
struct AdjustmentParametrs {
    explicit AdjustmentParametrs(std::shared_ptr<AutoAdjustment::AdjustmentPoint> point) {
        SetPositionAndTimeParams(std::move(point));
    }

    /// The chosen candidate; always there.
    std::shared_ptr<AutoAdjustment::AdjustmentPoint> AdjustmentPoint;

    // The values of the chosen candidate, copied when it was chosen.
    ShotHandTypes HandPositioningType;
    glm::vec3 CharacterMovePos;
    float TimeToBallReachReturnPoint;
    glm::vec3 BallPosAtReturnPoint;
    ::AdjustmentSubType AdjustmentSubType;
    bool IsSmash;
    bool IsReachableByBounce;
    AdjustmentTimeSpanTypes TimeSpanType;

    /// What the character meant to play when the plan was made.
    ShotTypes CharacterShotType = ShotTypes::None;

    bool IsBallReturnPositionAfterbounce = false;
    bool IsVolleyAdjustment = false;  // before the bounce, and no smash

    /// The character stood in the ball's way.
    bool IsFromTrajectoryAdjustment = false;

    /// The seconds from the strike until the run was expected to begin.
    float StartDelay = 0;
    float ClosestPointDesiredSpeed = 0;  // the lowest speed that reaches the ball at all; 0 if none does

    /// The running speed that stamina has left for this return.
    float ModifiedCharacterSpeed = 0;
    bool IsSpeedModifiedWithStamina = false;

    float DirectionChangeAmount = 0;
    bool IsDeepLobDisapointmentAdjustment = false;

    /// The ball was flying out or into the net.
    bool IsMissingBall = false;

    /// The one test of whether the character will return the ball.
    bool IsAutoAdjustmentSuccessful() const { return AdjustmentPoint->IsReachable(); }
    bool IsAutoAdjustmentBeSuccessfulAfterRecalculationWithLobShot() const {
        return AdjustmentPoint->IsHaveExtraTimeForLob();
    }

    /// Takes over another candidate.
    void SetPositionAndTimeParams(std::shared_ptr<AutoAdjustment::AdjustmentPoint> point);
    void CalcIsVolleyAdjustment(glm::vec3 bouncePos, PlayerCourtSides side);
};

}  // namespace AutoAdjustment
