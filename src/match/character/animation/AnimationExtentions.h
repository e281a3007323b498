#pragma once

#include "engine/animation/StateInfo.h"

/// Times within the state that an animator plays.
namespace AnimationExtentions {

/// How far the present round has come, 0 to 1. A one-shot past its end stays at 1: were it to begin again, a turn
/// would never hand over and a lost shot would block its character anew every few seconds.
float GetAnimationStateFraction(const engine::StateInfo& stateInfo);

/// Seconds into the present round, at the state's own speed.
float GetAnimationStateTime(const engine::StateInfo& stateInfo);

/// Clip seconds left in the present round: not divided by the speed.
float GetAnimationStateTimeToEnd(const engine::StateInfo& stateInfo);

}  // namespace AnimationExtentions
