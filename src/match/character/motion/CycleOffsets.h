#pragma once

#include "match/character/motion/MovementState.h"

class AnimatorLayerInfo;

/// Where in its cycle a run must begin so that it goes on with the foot on which the character stands; 0 for all other
/// states. It may be above 1.
float GetMovementStateCycleOffset(MovementState state, const AnimatorLayerInfo& layer, MovementState previousState,
                                  float direction);
