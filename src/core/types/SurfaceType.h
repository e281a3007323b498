#pragma once

#include "engine/base/Enum.h"

/// The surface of a court.
enum class SurfaceType { Clay, Acrilic, Grass };
ENUM_NAMES(SurfaceType, Clay, Acrilic, Grass)
