#pragma once

#include "engine/base/Enum.h"

/// What a court is made of.
enum class SurfaceType { Clay, Acrilic, Grass };
ENUM_NAMES(SurfaceType, Clay, Acrilic, Grass)
