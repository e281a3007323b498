#pragma once

#include "engine/scene/Routine.h"

namespace Tutorial::Match {

/// Waits, step by step, until the player's toss is at its best height or past it. It also ends when there is no toss
/// any more: then nobody could strike, and the blocker of the waiting lesson would keep the player from the next toss.
/// The same holds after 15 seconds of the game, which are reported.
engine::Routine WaitForPerfectToss();
/// The player's serve can be struck now.
bool IsTossInAir();

}  // namespace Tutorial::Match
