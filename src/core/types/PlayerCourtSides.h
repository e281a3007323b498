#pragma once

#include "engine/base/Enum.h"

/// The bottom player stands on the near half of the court, where z is negative. The numbers are stored and sent.
enum class PlayerCourtSides { BottomPlayer, TopPlayer, None };
ENUM_NAMES(PlayerCourtSides, BottomPlayer, TopPlayer, None)
