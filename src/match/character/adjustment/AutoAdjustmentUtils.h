#pragma once

#include "match/character/adjustment/AdjustmentShotTypes.h"
#include "match/character/motion/MovementState.h"
#include "match/physics/ShotTypes.h"

/// What the planning of returns shares with the movement system and the commanders.
namespace AutoAdjustmentUtils {

/// The state that plays the swing. Every hand but the forehand counts as backhand. Throws for None.
MovementState GetShotMovementState(AdjustmentShotTypes shotType, ShotHandTypes handType);

}  // namespace AutoAdjustmentUtils
