#pragma once

#include "engine/scene/Routine.h"

namespace Tutorial::Match {

/// Drops the rally, and ends when the next serve has begun. The game must run.
engine::Routine BeginFreshServe();

}  // namespace Tutorial::Match
