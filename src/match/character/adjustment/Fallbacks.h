#pragma once

#include "match/character/adjustment/Calculation.h"

/// What is left when a ball cannot be returned comfortably: a desperate return, or a miss that looks right.
namespace AutoAdjustment::Fallbacks {

/// The best of the last low point, the nearest point of the ball's line and the shortest way; else the place of the
/// miss.
Candidate CalcFailsaveAdjustmentPoint(const Calculation& calculation);

/// For a character in the ball's way: it swings where it stands.
AdjustmentPoint CalcOnTrajectoryAdjustmentPoint(const Calculation& calculation);

/// For a ball that will end in the net.
AdjustmentPoint GetNetHitAdjustmentPoint(const Calculation& calculation);

/// How far from the net a ball can last be reached: where it falls to knee height, after its bounce or else before.
float GetLowestReturnPointDepth(const Ball& ball, glm::vec3 courtCenter);

/// In place of a position that is not a number.
AdjustmentPoint GetUndefiendAdjustmentPoint(const Calculation& calculation);

}  // namespace AutoAdjustment::Fallbacks
