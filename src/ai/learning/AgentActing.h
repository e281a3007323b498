#pragma once

#include <optional>

#include "ai/learning/AgentView.h"
#include "ai/learning/TennisActionExt.h"

class PluginAgent;

/// Plays a character for its agent. It knows the few moments of a point at which the agent is to be asked, and turns
/// each answer into the commands that carry it out, which may take several steps.
class AgentActing {
public:
    /// A server who stands nearer than this to the place that he has chosen serves from where he is.
    static constexpr float _minServeMoveDistance = 0.35f;

    /// The receiver follows a server who has gone so far, and ignores an order of his that changes so little.
    static constexpr float _serveReactionOppDelta = 1, _serveMovePointOppDelta = 0.4f;

    /// Seconds, of the last recovery with which the agent waited.
    float LastActingRecoveryDelay = 0;

    explicit AgentActing(PluginAgent& agent) : _agent(agent) {}

    /// The command for this step, if there is one. Its position is measured from the centre of the court.
    std::optional<TennisAction> OnNextFrame(const AgentView& view);

    /// Forgets all that waits, and what the agent has been asked already.
    void Reset() { _point = {}; }

private:
    /// Why the agent is asked in this step.
    struct Occasion {
        bool IsNewState = false;
        bool IsSecondHit = false;
        bool HasServerMoved = false;
        bool IsReactionDue = false;

        bool IsAny() const { return IsNewState || IsSecondHit || HasServerMoved || IsReactionDue; }
    };

    struct WaitingServe {
        TennisAction Serve;

        /// The first frame in which the server can be seen standing in his place.
        std::int32_t EarliestFrameNo;
    };

    struct PointState {
        GameStates LastActionState = GameStates::NotInGame;
        bool SecondHitPointApplied = false;

        std::optional<WaitingServe> Serve;
        std::optional<TennisAction> PoweredShot;

        std::optional<TennisAction> ServeReaction;
        glm::vec3 LastOppServeMovePoint, LastOppServeLocation;

        std::optional<TennisAction> DelayedRecovery;
        float DelayedRecoveryTime = 0;
    };

    Occasion FindOccasion(const AgentView& view) const;
    std::optional<TennisAction> Consult(const AgentView& view, Occasion occasion);
    TennisAction FirstCommandOf(const TennisActionExt& decision, const AgentView& view);
    std::optional<TennisAction> ServeWhenStill(const AgentView& view);
    TennisAction ModifyServeActionOnOpponentMove(const AgentView& view, const TennisAction& oldAction);
    TennisAction ReactToServer(const AgentView& view, Occasion occasion, TennisAction action);

    bool LastOppServeLocationNearby(const AgentView& view) const;
    bool LastOppServeMovePointNearby(const AgentView& view) const;

    PluginAgent& _agent;
    PointState _point;
};
