#pragma once

#include <optional>

#include "ai/learning/AgentView.h"
#include "recording/frames/TennisAction.h"

/// What a character does when its agent has no answer. Positions are measured from the centre of the court.
namespace AgentFallbacks {

/// These are common to all agents. Each agent that is created sets them from its configuration.
inline bool UseForcedServes = false, UseForcedMoves = false, UseForcedShots = false;

/// Returns none if there is no fallback for the situation, or if it is switched off.
std::optional<TennisAction> For(const AgentView& view, bool isDynamicShot);

/// A target a little to the left or to the right, by chance.
TennisAction GetConstantShotFallbackAction(const AgentView& view);

/// A target in the corner that the opponent has left open.
TennisAction GetDynamicShotFallbackAction(const AgentView& view);

}  // namespace AgentFallbacks
