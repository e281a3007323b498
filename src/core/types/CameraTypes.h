#pragma once

#include "engine/base/Enum.h"

/// The views of a location. Settings and recordings store these numbers.
enum class CameraTypes {
    ClubCamera,
    DefaultCourtUpCamera,
    LongCourtUpCamera,
    TopDownCamera,
    SideCamera,
    ShortCourtCamera,
    BroadcastCamera,
    None,  // for replays: the same view as in matches
    FirstPersonCamera,
    ViewerCourtCamera,
    ActionCamera
};
ENUM_NAMES(CameraTypes, ClubCamera, DefaultCourtUpCamera, LongCourtUpCamera, TopDownCamera, SideCamera,
           ShortCourtCamera, BroadcastCamera, None, FirstPersonCamera, ViewerCourtCamera, ActionCamera)

/// What the player has chosen a view for.
enum class CameraUsingType { None, Match, Replay };
