#include "ai/learning/AgentActing.h"

#include "ai/learning/AgentFallbacks.h"
#include "ai/learning/PluginAgent.h"

namespace {

/// In seconds. A shorter delay is ignored.
constexpr float ShortestRecoveryDelay = 0.06f;

/// A command is carried out in the next step, and the frame of that step is read one step later.
constexpr std::int32_t FramesUntilCommandShows = 2;

}  // namespace

std::optional<TennisAction> AgentActing::OnNextFrame(const AgentView& view) {
    const GameStates state = view.Own().GameState;
    // The serve may have been struck in another way: by the player's last touch, or because the server's time was up.
    if (state != GameStates::ServePreparation) _point.Serve.reset();
    if (view.IsBallOutOfBounds() || state == GameStates::Serve) return std::nullopt;
    if (_point.PoweredShot) return std::exchange(_point.PoweredShot, std::nullopt);
    if (_point.Serve) return ServeWhenStill(view);

    const Occasion occasion = FindOccasion(view);
    _point.LastActionState = state;

    const bool isRecoveryWaiting = state == GameStates::RecoveryMovement && _point.DelayedRecovery;
    if (isRecoveryWaiting && view.Frame.Time >= _point.DelayedRecoveryTime) {
        return std::exchange(_point.DelayedRecovery, std::nullopt);
    }
    if (!occasion.IsAny() || (occasion.HasServerMoved && LastOppServeMovePointNearby(view))) return std::nullopt;

    if (view.IsAwaitingBall()) _point.SecondHitPointApplied = occasion.IsSecondHit;
    _point.LastOppServeMovePoint = view.Opponent().ActionPoints.ExecutedMovePoint.Positon;
    if (state != GameStates::RecoveryMovement) _point.DelayedRecovery.reset();
    return Consult(view, occasion);
}

AgentActing::Occasion AgentActing::FindOccasion(const AgentView& view) const {
    const GameStates state = view.Own().GameState;
    if (state == GameStates::NotInGame || state == GameStates::Shot) return {};

    Occasion occasion{.IsNewState = state != _point.LastActionState};
    if (state == GameStates::PrepareReceiveServe) {
        if (view.Opponent().GameState == GameStates::Serve) return {};

        occasion.IsReactionDue = _point.ServeReaction && !LastOppServeLocationNearby(view);
        occasion.HasServerMoved = view.Opponent().ActionPoints.ExecutedMovePoint.IsRealNew();
    }
    occasion.IsSecondHit = view.IsAwaitingBall() && view.BallPassedSecondHitPoint() && !_point.SecondHitPointApplied;
    return occasion;
}

std::optional<TennisAction> AgentActing::Consult(const AgentView& view, Occasion occasion) {
    const TennisActionExt decision = _agent.Decide(view);
    TennisAction action = FirstCommandOf(decision, view);

    if (view.Own().GameState == GameStates::PrepareReceiveServe) {
        action = ReactToServer(view, occasion, action);
    } else if (action.ActionType == ActionsType::ActionNotFound) {
        action = AgentFallbacks::For(view, _agent.IsDynamicShotActionFallback).value_or(action);
    }
    if (action.ActionType == ActionsType::DoNothing || action.ActionType == ActionsType::ActionNotFound) {
        return std::nullopt;
    }

    if (occasion.IsSecondHit) action.ShotCircleModifier = ShotCircleModifierType::UsePreviousShotCircle;
    if (decision.RecoveryDelay < ShortestRecoveryDelay) return action;

    _point.DelayedRecovery = action;
    _point.DelayedRecoveryTime = view.Frame.Time + decision.RecoveryDelay;
    LastActingRecoveryDelay = decision.RecoveryDelay;
    return std::nullopt;
}

/// A serve begins with the walk to its place, and a power shot with its activation. The stroke itself follows later.
TennisAction AgentActing::FirstCommandOf(const TennisActionExt& decision, const AgentView& view) {
    TennisAction command = decision.Action;
    if (decision.IsServe()) {
        const bool isThere = glm::distance(view.Own().Position, decision.ServePosition) < _minServeMoveDistance;
        _point.Serve = {decision.Action, view.FrameNo + (isThere ? 0 : FramesUntilCommandShows)};
        command = view.Command(isThere ? ActionsType::DoNothing : ActionsType::SetMovePoint, decision.ServePosition);
    }
    if (decision.IsPowered && view.Own().PowerShotState == PowerShotStates::ReadyToUse) {
        _point.PoweredShot = decision.Action;
        command = view.Command(ActionsType::ActivatePowerShot, decision.ServePosition);
    }
    return command;
}

// The serve

std::optional<TennisAction> AgentActing::ServeWhenStill(const AgentView& view) {
    const ActionPointsFrame& points = view.Own().ActionPoints;
    if (view.FrameNo < _point.Serve->EarliestFrameNo) return std::nullopt;
    if (points.ExecutedMovePoint.IsExist || points.NextMovePoint.IsExist) return std::nullopt;

    return ModifyServeActionOnOpponentMove(view, std::exchange(_point.Serve, std::nullopt)->Serve);
}

/// Asks the agent again, because the receiver may have moved while the server walked.
TennisAction AgentActing::ModifyServeActionOnOpponentMove(const AgentView& view, const TennisAction& oldAction) {
    _agent.SetAllowMoveOnServeMode(false);
    const TennisAction action = _agent.Ask(view).Action;
    _agent.SetAllowMoveOnServeMode(true);
    return action.ActionType == ActionsType::SetHitPoint ? action : oldAction;
}

/// Delays the receiver's answer to a new order of the server until the server has really moved.
TennisAction AgentActing::ReactToServer(const AgentView& view, Occasion occasion, TennisAction action) {
    if (occasion.IsReactionDue) return *std::exchange(_point.ServeReaction, std::nullopt);
    if (!occasion.HasServerMoved) return action;

    if (!_point.ServeReaction) _point.LastOppServeLocation = view.Opponent().Position;

    // Only a move has a place to go to. Any other action would send the receiver to the middle of the net.
    if (action.ActionType == ActionsType::SetMovePoint) {
        _point.ServeReaction = view.Command(ActionsType::SetMovePoint, action.Position);
        _point.ServeReaction->ShotType = action.ShotType;
        _point.ServeReaction->IsFastMotion = action.IsFastMotion;
    }
    action.ActionType = ActionsType::DoNothing;
    return action;
}

bool AgentActing::LastOppServeLocationNearby(const AgentView& view) const {
    return glm::distance(view.Opponent().Position, _point.LastOppServeLocation) < _serveReactionOppDelta;
}

bool AgentActing::LastOppServeMovePointNearby(const AgentView& view) const {
    const glm::vec3 movePoint = view.Opponent().ActionPoints.ExecutedMovePoint.Positon;
    return glm::distance(movePoint, _point.LastOppServeMovePoint) < _serveMovePointOppDelta;
}
