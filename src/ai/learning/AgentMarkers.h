#pragma once

#include <glm/vec3.hpp>

#include "agent/ACAgent.h"

/// Shows developers on the court, for a second, what an agent learns and what it considers.
namespace AgentMarkers {

/// Only with PluginAI::IsDisplayLearnedActions. The position is measured from the centre of the court.
void ShowLearned(glm::vec3 position);

/// The targets among which the agent has just chosen, the likelier the brighter. The library names them only when the
/// agents' configuration sets ShowCandidates.
void ShowPotentialActions(ACAgent::Id agent);

}  // namespace AgentMarkers
