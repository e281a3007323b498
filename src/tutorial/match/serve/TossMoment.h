#pragma once

#include "engine/scene/Routine.h"

namespace Tutorial::Match {

/// Waits until the player's toss has reached its best moment. It also ends when there is no toss any more, because the
/// lesson blocks the input while it waits, and the player could not toss again. After 15 real seconds it gives up, and
/// sends a bug report.
engine::Routine WaitForPerfectToss();
/// Whether that moment has come, and the ball can still be struck.
bool IsTossAtItsBest();

}  // namespace Tutorial::Match
