#pragma once

#include "engine/base/Enum.h"

/// What a top leaves bare.
enum class ArmsCoveringTypes { Hands, Arms, ArmsAndArmpits };
ENUM_NAMES(ArmsCoveringTypes, Hands, Arms, ArmsAndArmpits)
