#pragma once

#include "engine/base/Enum.h"

/// The views of a location. The numbers are kept in the preferences and in recordings.
enum class CameraTypes {
    ClubCamera,
    DefaultCourtUpCamera,
    LongCourtUpCamera,
    TopDownCamera,
    SideCamera,
    ShortCourtCamera,
    BroadcastCamera,
    None,  // as the camera of replays: that of matches
    FirstPersonCamera,
    ViewerCourtCamera,
    ActionCamera
};
ENUM_NAMES(CameraTypes, ClubCamera, DefaultCourtUpCamera, LongCourtUpCamera, TopDownCamera, SideCamera,
           ShortCourtCamera, BroadcastCamera, None, FirstPersonCamera, ViewerCourtCamera, ActionCamera)

/// For what the player has chosen a view, and wants it remembered.
enum class CameraUsingType { None, Match, Replay };
