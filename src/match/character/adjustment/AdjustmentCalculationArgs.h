#pragma once

#include <glm/glm.hpp>
#include <memory>
#include <optional>
#include <string>

#include "core/types/PlayerCourtSides.h"
#include "core/types/ShotTypes.h"
#include "match/physics/flight/FlightSummary.h"

struct AnimatedMotion;

/// What is given when one return is planned: the incoming strike, and the receiver at that moment.
struct AdjustmentCalculationArgs {
    AdjustmentCalculationArgs(glm::vec3 ballStart, glm::vec3 ballTarget, glm::vec3 characterPos);

    glm::vec3 BallStartPos, BallTargetPos;  // the target is the first bounce
    glm::vec3 BallStartPos_XZPlane, BallTargetPos_XZPlane;
    PlayerCourtSides ShotFromSide = PlayerCourtSides::BottomPlayer;
    bool IsServeShot = false;
    ShotHandTypes IncomingShotHandType = ShotHandTypes::None;
    ShotTypes IncomingShotType = ShotTypes::None;

    /// Seconds from the strike until the character starts to move.
    float AdjustmentDelay = 0;

    /// The seconds that a return must have to spare: they stand for the time it takes to read a serve or a lob.
    float BeforeBounceAdjustmentGameplayDelay = 0;
    float AfterBounceAdjustmentGameplayDelay = 0;

    float CharacterSpeedModifier = 0;
    bool IsSpeedModifiedWithStamina = false;
    float StaminaPercents = 0;

    glm::vec3 CurrentCharacterPos_XZPlane;
    float CharacterDistanceToTrajectory;
    bool IsSmashUnlocked = true;
    bool IsReverseForehandUnlocked = true;
    std::shared_ptr<const AnimatedMotion> CurrentMotion;

    /// The character's own next shot.
    ShotTypes CharacterShotType = ShotTypes::None;
    std::optional<glm::vec3> NextShotPosition;

    /// Where the ball passes the lowest playable height after its bounce; the planner fills it.
    flight::FlightSummary LowestReturnPoint;

    bool IsMotionInExecution() const { return CurrentMotion != nullptr; }
    bool IsPositionBeforeLowestReturnPoint(glm::vec3 position, PlayerCourtSides side) const;

    /// The foot of the perpendicular from the character to the ball's line on the ground.
    glm::vec3 CharacterProjection() const;

    std::string GetLog() const;
};
