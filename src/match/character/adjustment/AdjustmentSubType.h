#pragma once

#include "engine/base/Enum.h"

/// Where on the ball's flight a candidate meets it, and why there.
enum class AdjustmentSubType {
    None,

    DefaultAfterBounce,
    Afterbounce_Rising,
    Afterbounce_Top,
    Afterbounce_Falling,
    Afterbounce_Sidemove,  // at the character's own depth
    Afterbounce_FailsaveRising,

    DefaultVolley,
    OffsetVolley,  // at a comfortable height
    ProjectionVolley,
    SideMoveVolley,
    AreaFailsaveVolley,
    HeightFailsaveVolley,

    RiseAfterBounceLob,
    TopAfterBounceLob,
    FallAfterBounceLob,

    LowestReturnPoint,
    ProjectionPoint,

    RisingSmashOptimal,
    FallingSmashOptimal,
    TopSmash,
    ProjectionSmash,
    LowestSamshPoint,
    FallingOverheadOptimal,

    NaNPoint,
    NetHitProjection,
    TrajectoryFailsaveShot,  // the character stands in the ball's way and swings where it is
    MinimumMoveDistanceFailsave
};
ENUM_NAMES(AdjustmentSubType, None, DefaultAfterBounce, Afterbounce_Rising, Afterbounce_Top, Afterbounce_Falling,
           Afterbounce_Sidemove, Afterbounce_FailsaveRising, DefaultVolley, OffsetVolley, ProjectionVolley,
           SideMoveVolley, AreaFailsaveVolley, HeightFailsaveVolley, RiseAfterBounceLob, TopAfterBounceLob,
           FallAfterBounceLob, LowestReturnPoint, ProjectionPoint, RisingSmashOptimal, FallingSmashOptimal, TopSmash,
           ProjectionSmash, LowestSamshPoint, FallingOverheadOptimal, NaNPoint, NetHitProjection,
           TrajectoryFailsaveShot, MinimumMoveDistanceFailsave)
