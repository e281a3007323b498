#pragma once

#include <optional>

#include "ai/learning/AgentView.h"
#include "ai/learning/TennisActionExt.h"

class PluginAgent;

/// Plays a character for its agent. It knows the few moments of a point at which the agent has to decide, and turns
/// each decision into commands, which may take several steps.
class AgentActing {
public:
    /// A server who is nearer than this to the chosen place serves from where they stand.
    static constexpr float _minServeMoveDistance = 0.35f;

    /// The receiver reacts when the server has moved this far, and ignores an order of the server that changes the
    /// place by less than the second value.
    static constexpr float _serveReactionOppDelta = 1, _serveMovePointOppDelta = 0.4f;

    /// How many seconds the agent waited before it last ran back.
    float LastActingRecoveryDelay = 0;

    explicit AgentActing(PluginAgent& agent) : _agent(agent) {}

    /// Returns the command for this step, if there is one. Its position is measured from the centre of the court.
    std::optional<TennisAction> OnNextFrame(const AgentView& view);

    /// Forgets the commands that wait, and what the agent has been asked already.
    void Reset() { _point = {}; }

private:
    /// The reasons to ask the agent in this step.
    struct Occasion {
        bool IsNewState = false;
        bool IsSecondHit = false;
        bool HasServerMoved = false;
        bool IsReactionDue = false;

        bool IsAny() const { return IsNewState || IsSecondHit || HasServerMoved || IsReactionDue; }
    };

    struct WaitingServe {
        TennisAction Serve;

        /// The first frame that can show the server standing at the chosen place.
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
