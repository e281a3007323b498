#pragma once

#include <optional>

#include "ai/learning/AgentView.h"
#include "recording/frames/TennisAction.h"

/// What a character plays when its agent has no answer. Positions are measured from the centre of the court.
namespace AgentFallbacks {

/// The agent that was created last sets them for all, from its configuration.
inline bool UseForcedServes = false, UseForcedMoves = false, UseForcedShots = false;

/// None when the situation has no fallback, or its switch is off.
std::optional<TennisAction> For(const AgentView& view, bool isDynamicShot);

/// A little to the left or to the right, by chance.
TennisAction GetConstantShotFallbackAction(const AgentView& view);

/// Into the corner that the opponent has left open.
TennisAction GetDynamicShotFallbackAction(const AgentView& view);

}  // namespace AgentFallbacks
