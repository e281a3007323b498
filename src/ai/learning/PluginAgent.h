#pragma once

#include <functional>
#include <optional>
#include <string>

#include "agent/ACAgent.h"
#include "ai/knowledge/KnowledgeData.h"
#include "ai/learning/AgentActing.h"
#include "ai/learning/AgentLearning.h"
#include "ai/learning/AgentStats.h"

/// The bridge to one agent of the agents' library, which it owns. PluginAI shows it every recorded frame; AgentLearning
/// and AgentActing find out from these frames what the agent learns and when it must decide.
///
/// Until CreateAgent has succeeded the id is 0, and the library ignores every call.
class PluginAgent {
public:
    using TennisActionExt = ::TennisActionExt;
    using OppMovesTowardsBallType = ::OppMovesTowardsBallType;
    using AgentStats = ::AgentStats;

    /// When the agent has no answer: aims at the open corner if this is true, and otherwise near the middle.
    bool IsDynamicShotActionFallback = false;

    /// For the scripted teachers: if this is set, it decides in place of the agent. `mayChangeServe` is the value of
    /// SetAllowMoveOnServeMode.
    std::function<TennisActionExt(const AgentView&, bool mayChangeServe)> StandIn;

    PluginAgent() = default;
    PluginAgent(const PluginAgent&) = delete;
    ~PluginAgent() { DestroyAgent(); }

    /// `knowledge` is an uncompressed primary part, or empty to start without knowledge.
    void CreateAgent(bool isBottom, const std::string& iniFile, engine::ByteView knowledge = {});
    void DestroyAgent();
    ACAgent::Id Id() const { return _agentId; }

    // A match

    void MatchStart();
    void MatchEnd();
    void SetSeed(std::int32_t seed);

    /// `frameNo` is the number of recorded frames, including this one. While the agent is in charge, both are called,
    /// in this order.
    void OnNextFrame_Learning(const GameFrame& frame, std::int32_t frameNo, bool doLearning);
    std::optional<TennisAction> OnNextFrame_Acting(const GameFrame& frame, std::int32_t frameNo);

    /// For an agent that takes over in the middle of a point: makes it decide anew.
    void ForgetDecisions() { _acting.Reset(); }

    /// Ask returns the agent's answer as it is; Decide also counts it for the statistics and shows it to developers.
    TennisActionExt Ask(const AgentView& view);
    TennisActionExt Decide(const AgentView& view);

    /// The state of this side's power shot in the frame before the last.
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

    // Knowledge and logs. None of them is compressed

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

    /// The statistics of the running point.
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

    /// Whether the reset for this preparation of a serve has been done.
    bool _resetOnPrevFrame = false;

    PowerShotStates _prevFramePowerState = PowerShotStates::Recharging;
    PowerShotStates _curFramePowerState = PowerShotStates::Recharging;
    float _prevBallZ = 0, _curBallZ = 0;

    AgentStats _agentStats;
    AgentLearning _learning{*this};
    AgentActing _acting{*this};
};
