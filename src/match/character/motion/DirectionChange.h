#pragma once

#include "engine/base/Enum.h"

/// A run along the baseline that is turned into the opposite one.
enum class DirectionChange { None, FastToRight, FastToLeft };
ENUM_NAMES(DirectionChange, None, FastToRight, FastToLeft)
