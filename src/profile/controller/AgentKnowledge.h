#pragma once

#include "data/profile/PlayerAgent.h"

/// Stores or discards what the player's agent has learned. The managers in `ai/knowledge` handle the files. The rest of
/// the game calls the functions of the same names in PlayerController.
namespace AgentKnowledge {

/// Starts to download the knowledge and its two logs, without waiting for them.
void Load(const Data::PlayerAgent& agent);
void SaveKnowledgeFiles(bool updateAcls);
void OnAcFileCancel(const Data::PlayerAgent& agent);

}  // namespace AgentKnowledge
