#pragma once

#include "agent/ACAgent.h"

/// The functions of the agents' library, which lies beside the program: `AgentLibrary::Get().Reset(id)`.
class AgentLibrary {
    /// First, because every function below is looked up in it.
    void* _handle = Open();

public:
    /// Loads the library when it is first needed; it is never unloaded. Throws if the library or one of its functions
    /// is missing.
    static const AgentLibrary& Get();

#define AGENT_FUNCTION(name) decltype(&ACAgent::name) name = reinterpret_cast<decltype(&ACAgent::name)>(Find(#name))
    AGENT_FUNCTION(CreateAgent);
    AGENT_FUNCTION(DestroyAgent);
    AGENT_FUNCTION(GetAgentParameter);
    AGENT_FUNCTION(SeedRandom);
    AGENT_FUNCTION(OnSessionStart);
    AGENT_FUNCTION(OnSessionEnd);
    AGENT_FUNCTION(Reset);
    AGENT_FUNCTION(OnScoreChanged);
    AGENT_FUNCTION(LearnAction);
    AGENT_FUNCTION(GetAction);
    AGENT_FUNCTION(SetAllowMoveOnServeMode);
    AGENT_FUNCTION(GetLastPoitentialActions);
    AGENT_FUNCTION(GetLastActionSource);
    AGENT_FUNCTION(GetLastActionWeight);
    AGENT_FUNCTION(GetProfilerString);
    AGENT_FUNCTION(EnableGraphAge);
    AGENT_FUNCTION(IsGraphAgeEnabled);
    AGENT_FUNCTION(GetGraphAge);
    AGENT_FUNCTION(EnableRL);
    AGENT_FUNCTION(IsRLEnabled);
    AGENT_FUNCTION(EnableUpdateRLWeights);
    AGENT_FUNCTION(IsUpdateRLWeightsEnabled);
    AGENT_FUNCTION(EnableExplorationAI);
    AGENT_FUNCTION(IsExplorationAIEnabled);
    AGENT_FUNCTION(LoadKnowledge2);
    AGENT_FUNCTION(SaveKnowledge2);
    AGENT_FUNCTION(GetKnowledgeSize2);
    AGENT_FUNCTION(GetKnowledgeActionsCount2);
    AGENT_FUNCTION(CleanupKnowledge);
    AGENT_FUNCTION(GetRefLogSize);
    AGENT_FUNCTION(SaveRefLog);
    AGENT_FUNCTION(SetLoggingState);
    AGENT_FUNCTION(GetDmrLogSize);
    AGENT_FUNCTION(SaveDmrLog);
#undef AGENT_FUNCTION

private:
    AgentLibrary() = default;

    static void* Open();
    void* Find(const char* name) const;
};
