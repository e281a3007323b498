#pragma once

#include <glm/vec3.hpp>

#include "agent/ACAgent.h"

/// Shows developers what an agent learns and which targets it considers, as marks on the court that stay for a second.
namespace AgentMarkers {

/// Works only with PluginAI::IsDisplayLearnedActions. The position is measured from the centre of the court.
void ShowLearned(glm::vec3 position);

/// Shows the targets among which the agent has just chosen, the likelier ones brighter. The library names them only if
/// the agents' configuration sets ShowCandidates.
void ShowPotentialActions(ACAgent::Id agent);

}  // namespace AgentMarkers
