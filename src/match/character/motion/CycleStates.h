#pragma once

#include "engine/base/Enum.h"

/// What a motion is for.
enum class CycleStates {
    Ready,
    Response,  // the run to a return
    Shot,
    Recover,   // the run back after a shot, or a free move
    PreServe,  // the walk between points
    Custom,
    None
};
ENUM_NAMES(CycleStates, Ready, Response, Shot, Recover, PreServe, Custom, None)
