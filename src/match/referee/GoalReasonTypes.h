#pragma once

#include "engine/base/Enum.h"

/// Why the referee stopped a rally. The numbers stand in recordings.
enum class GoalReasonTypes {
    Common,  // bounced in, and left the game area
    BounceOutOfCourt,
    NetShot,
    SecondBounceOnCourt,
    BounceOutOfServeArea,  // a second serve, in the right half but not in the box
    BounceOnOwnCourtSide,
    None,               // a first serve that missed the box
    MissingShootPoint,  // the player could have reached the ball and gave no shot
    SecondBounceOutOfCourt,
    BallOutOfGameArea  // without a bounce
};
ENUM_NAMES(GoalReasonTypes, Common, BounceOutOfCourt, NetShot, SecondBounceOnCourt, BounceOutOfServeArea,
           BounceOnOwnCourtSide, None, MissingShootPoint, SecondBounceOutOfCourt, BallOutOfGameArea)
