#pragma once

#include "engine/base/Enum.h"

/// The controls that the match tutorial teaches.
enum class TutorialMatchMode { Swipe, Tap };
ENUM_NAMES(TutorialMatchMode, Swipe, Tap)
