#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "ai/AIAgent.h"
#include "ai/knowledge/KnowledgeData.h"
#include "core/types/AIFlags.h"
#include "recording/frames/TennisAction.h"

class PluginAgent;
struct GameStateUpdateEventArgs;
struct MatchStartEventArgs;

/// The learning agent of a character, on either side: Character::PluginAI. It either learns from whoever commands the
/// character, or commands it itself. So unlike the other commanders it stays enabled while it is not in charge.
///
/// In every step it looks at the frame that was recorded last. What it decides is carried out in the middle of the next
/// step.
class PluginAI : public AIAgent {
public:
    /// Knowledge of an earlier version does not tell how long to wait before running back, so those agents get an
    /// artificial delay.
    static constexpr std::int32_t FirstVersionWithOwnDelay = 68;

    /// The longest artificial delay, in seconds: that of the lowest rating.
    static inline float MaxArtificialRecoveryDelay = 1;

    // For developers: marks what is learned, and gives every agent the same delay.
    static inline bool IsDisplayLearnedActions = false;
    static inline bool ForceRecoveryDelay = false;
    static inline float CustomRecoveryDelay = 0;

    /// While this is true the agent never decides, even if it is in charge.
    bool IsLearningFromHuman = false;

    /// Whether the agent is in charge. Character::SetCommander decides that.
    bool IsActing() const { return _isActing; }
    void SetActing(bool isActing);

    /// True when the automatic serve had to wait until the character stood still.
    bool IsPreServeMoveFrame = false;

    PluginAI();
    ~PluginAI() override;

    void SetCommanderActivity() override;
    void SetSeed(std::int32_t seed);

    /// The agent, which is created when it is first needed, at the latest before the component's first step.
    /// Character::Init must have been called.
    PluginAgent& Bridge();

    // Knowledge

    /// An uncompressed primary part with which the agent starts; usually empty.
    engine::Bytes InitialtKnowledge;

    /// The name of the knowledge that was loaded last, and the name of its owner.
    std::string FileName, FileParent;

    /// The parts may be compressed. Returns false on any failure; the agent then keeps what it knew.
    bool LoadKnowledge(const AI::KnowledgeData& data, std::string fileName, std::string fileParent);
    AI::KnowledgeData GetKnowledgeData();
    AI::CleanupResult CleanupKnowledge();

    AI::KnowledgeSize CurrentKnowledgeSize() const;
    AI::KnowledgeSize CurrentActionsCount() const;
    AI::KnowledgeSize StartKnowledgeActionsCount() const { return _startKnowledgeActionsCount; }
    AI::KnowledgeSize EndKnowledgeActionsCount() const { return _endKnowledgeActionsCount; }
    std::int32_t GraphAgeLife() const;

    /// Whether the profile wants this agent's knowledge to be saved after a match that was played for the server.
    bool IsSaveKnowledge() const;

    // Logs

    /// Whether this frame is one in which the agent learns from the player; the recorder notes that.
    bool IsRecordACLS() const { return IsLearningFromHuman; }

    /// What was learned in this match; both parts hold the same text.
    AI::KnowledgeData CurrentRefLog() const;

    /// What was decided in this match.
    engine::Bytes GetDmrLog() const;
    bool IsLoggingEnable() const { return _isLoggingEnable; }
    void EnableLogging(bool state);

    // The agent's switches. At the start of every match only GraphAge is on.

    void SetFlags(AIFlags flags);
    bool GraphAge() const;
    bool RL() const;
    bool RLWeightsUpdate() const;
    bool ExplorationLearning() const;
    void SetGraphAge(bool state);
    void SetRL(bool state);
    void SetRLWeightsUpdate(bool state);
    void SetExplorationLearning(bool state);

    bool IsDynamicShotActionFallback() const;
    void SetDynamicShotActionFallback(bool state);

    /// Has no effect; kept for the developers' panel.
    bool IsCoordGeneralization() const { return _isCoordGeneralization; }
    void EnableCoordGeneralizer(bool state) { _isCoordGeneralization = state; }

    // Statistics of the running point

    std::int64_t MaxDecisionMs() const;
    std::int64_t PositiveActions() const;
    std::int64_t NegativeActions() const;
    std::int64_t NeutralActions() const;
    std::uint32_t TotalDecisionMakingPoints() const;

    /// In the order of AgentStats::Sources; empty until the agent is created.
    std::vector<std::uint32_t> DMPointsBySource() const;

    std::string GetProfilerString() const;
    std::string GetAgentMessage() const;
    std::string_view state() const;

    // Delays before running back, in seconds. The first two are the agent's own, as it was last learned and last
    // played; the others are the artificial delay as it was drawn, and what is left of it.
    float LastLearningRecoveryDelay() const;
    float LastActingRecoveryDelay() const;
    float LastRecoveryDelay() const { return _lastRecoveryDelay; }
    float RecoveryDelayTimer() const { return _recoveryDelayTimer; }

protected:
    void OnEnable() override;
    void OnStart() override;

    virtual void OnMatchStart(const MatchStartEventArgs& start);
    virtual void ActionExecution();
    virtual bool IsNeedToDelayRecovery() const;

    /// An action that was decided and is carried out in the middle of the next step. Its position is in the world.
    std::optional<TennisAction> _actionToExecute;

private:
    void OnStep() override;
    void OnMatchEnd();
    void OnGameStateUpdate(const GameStateUpdateEventArgs& update);

    void CreateAgent();
    bool HasAgent() const;
    void Watch(bool doLearning);
    void Act();
    void Execute(TennisAction action);
    float DrawRecoveryDelay() const;
    void DropDelayedRecovery();

    std::unique_ptr<PluginAgent> _agent;
    bool _isActing = false;
    bool _isLoggingEnable = true;
    bool _isCoordGeneralization = false;
    AI::KnowledgeSize _startKnowledgeActionsCount, _endKnowledgeActionsCount;

    std::optional<TennisAction> _delayedRecoveryAction;
    float _recoveryDelayTimer = 0, _lastRecoveryDelay = 0;
};
