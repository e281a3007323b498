#pragma once

#include "engine/scene/Routine.h"

namespace Tutorial::Match {

/// Ends the rally, and completes when the next serve has begun. The game must not be paused.
engine::Routine BeginFreshServe();

}  // namespace Tutorial::Match
