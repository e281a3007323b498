#pragma once

#include <functional>
#include <optional>
#include <string>

#include "agent/ACAgent.h"
#include "ai/knowledge/KnowledgeData.h"
#include "ai/learning/AgentActing.h"
#include "ai/learning/AgentLearning.h"
#include "ai/learning/AgentStats.h"

/// The bridge to one agent of the agents' library, which it owns. PluginAI shows it every recorded frame;
/// AgentLearning and AgentActing make of those what the agent learns and what it is asked.
///
/// Until CreateAgent has succeeded the id is 0, and the library answers every call with nothing.
class PluginAgent {
public:
    using TennisActionExt = ::TennisActionExt;
    using OppMovesTowardsBallType = ::OppMovesTowardsBallType;
    using AgentStats = ::AgentStats;

    /// Without an answer, the agent aims at the open corner rather than near the middle.
    bool IsDynamicShotActionFallback = false;

    /// For the scripted teachers: when set, it is asked in place of the agent. The flag is that of
    /// SetAllowMoveOnServeMode.
    std::function<TennisActionExt(const AgentView&, bool mayChangeServe)> StandIn;

    PluginAgent() = default;
    PluginAgent(const PluginAgent&) = delete;
    ~PluginAgent() { DestroyAgent(); }

    /// `knowledge` is an uncompressed primary part, or empty.
    void CreateAgent(bool isBottom, const std::string& iniFile, engine::ByteView knowledge = {});
    void DestroyAgent();
    ACAgent::Id Id() const { return _agentId; }

    // A match

    void MatchStart();
    void MatchEnd();
    void SetSeed(std::int32_t seed);

    /// `frameNo` is the recorder's count with that frame. While the agent acts, both are called, in this order.
    void OnNextFrame_Learning(const GameFrame& frame, std::int32_t frameNo, bool doLearning);
    std::optional<TennisAction> OnNextFrame_Acting(const GameFrame& frame, std::int32_t frameNo);

    /// For an agent that takes over in the middle of a point: it looks at the situation afresh.
    void ForgetDecisions() { _acting.Reset(); }

    /// The agent's answer as it is. Decide also counts and shows it.
    TennisActionExt Ask(const AgentView& view);
    TennisActionExt Decide(const AgentView& view);

    /// The own power shot in the frame before the last.
    PowerShotStates PreviousPowerState() const { return _prevFramePowerState; }

    // Switches

    void SetLoggingState(bool state);
    void SetAllowMoveOnServeMode(bool allow);
    void EnableGraphAge(bool state);
    void EnableRL(bool state);
    void EnableUpdateRLWeights(bool state);
    void EnableExplorationAI(bool state);
    bool IsGraphAgeEnabled() const;
    bool IsRLEnabled() const;
    bool IsUpdateRLWeightsEnabled() const;
    bool IsExplorationAIEnabled() const;

    // Knowledge and logs, none of them compressed

    bool LoadKnowledge2(engine::ByteView primary, engine::ByteView secondary, std::optional<std::uint32_t> primaryCrc,
                        std::optional<std::uint32_t> secondaryCrc);
    AI::KnowledgeData GetKnowledge2() const;
    AI::KnowledgeSize GetKnowledgeSize2() const;
    AI::KnowledgeSize GetKnowledgeActionsCount2() const;
    AI::CleanupResult CleanupKnowledge();
    std::uint32_t GetGraphAge() const;
    engine::Bytes GetRefLog() const;
    engine::Bytes GetDmrLog() const;

    // For developers

    /// Of the running point.
    const AgentStats& Stats() const { return _agentStats; }
    std::string GetAgentMessage() const { return _agentStats.Message(); }
    std::string GetProfilerString() const;
    float LastLearningRecoveryDelay() const { return _learning.LastLearningRecoveryDelay; }
    float LastActingRecoveryDelay() const { return _acting.LastActingRecoveryDelay; }

private:
    void UpdatePowerStateAndBallZ(const AgentView& view);
    void ResetOnServe(const AgentView& view);
    void ResetVariables();
    void TellScore() const;

    ACAgent::Id _agentId = 0;
    bool _isBottom = false;
    bool _mayChangeServe = true;

    /// The running serve preparation has had its reset.
    bool _resetOnPrevFrame = false;

    PowerShotStates _prevFramePowerState = PowerShotStates::Recharging;
    PowerShotStates _curFramePowerState = PowerShotStates::Recharging;
    float _prevBallZ = 0, _curBallZ = 0;

    AgentStats _agentStats;
    AgentLearning _learning{*this};
    AgentActing _acting{*this};
};
