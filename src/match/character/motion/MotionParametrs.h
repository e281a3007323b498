#pragma once

#include <cstdint>
#include <glm/glm.hpp>

#include "core/types/PlayerCourtSides.h"
#include "match/character/motion/CycleStates.h"
#include "match/character/motion/MotionCategories.h"

struct MoveParams;

/// What is known of a motion before its parts are chosen, and what choosing them has found out.
struct MotionParametrs {
    MotionParametrs(::MotionCategories categories, const MoveParams& order, PlayerCourtSides courtSide);

    glm::vec3 TargetPos;
    glm::vec3 StartPos;
    CycleStates CycleState;
    float TotalTime;
    float MoveTime;  // seconds for the running parts alone, without the one-shots
    float TotalDistance;
    float DesiredMotionSpeed;
    bool HaveTimeForMotion;
    std::int32_t MotionStartFrameID = 0;
    PlayerCourtSides CourtSide;

    /// The parts could not make it in time, and one run took their place.
    bool IsFailSaveMotion = false;
    float FailsaveAvarageSpeedDifference = 0;

    /// The seconds lost because the sprint's end speed was capped.
    float SprintAccelerationTimeCompensation = 0;

    bool IsAutoAdjustmentMotion;
    bool IsStopMotionAtTargetPosition = true;
    bool IsDisapointmentMotionWithMovement = false;
    bool IsDisapointmentMotion = false;

    /// Directions count from where the body faces, not from the net.
    bool IsMotionWithCorrectedDirection = false;
    float MotionStartBodyOrientation = 0;

    ::MotionCategories MotionCategories;

    void UpdateTargetPos(glm::vec3 target, glm::vec3 currentPos);
    float GetMotionSpeedWithError(float timeError) const { return TotalDistance / (MoveTime - timeError); }

    /// The direction as the animator needs it.
    float CorrectedDirection(float direction) const;
};
