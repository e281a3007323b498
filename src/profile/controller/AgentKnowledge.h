#pragma once

#include "data/profile/PlayerAgent.h"

/// Keeps or drops what the player's agent has learned. The files themselves are with the managers of `ai/knowledge`.
/// PlayerController's functions of the same names are the way in.
namespace AgentKnowledge {

/// Starts the downloads of the knowledge and its two logs, and waits for none.
void Load(const Data::PlayerAgent& agent);
void SaveKnowledgeFiles(bool updateAcls);
void OnAcFileCancel(const Data::PlayerAgent& agent);

}  // namespace AgentKnowledge
