#pragma once

#include "engine/base/Enum.h"

/// The zones of a court.
enum class CourtAreaTypes { Bottom, BottomMiddle, BottomRight, BottomLeft, Top, TopMiddle, TopRight, TopLeft, Out };
ENUM_NAMES(CourtAreaTypes, Bottom, BottomMiddle, BottomRight, BottomLeft, Top, TopMiddle, TopRight, TopLeft, Out)
