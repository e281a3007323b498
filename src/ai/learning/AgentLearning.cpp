#include "ai/learning/AgentLearning.h"

#include "ai/learning/AgentLibrary.h"
#include "ai/learning/AgentMarkers.h"
#include "ai/learning/PluginAgent.h"
#include "core/util/IRecordPartSerializableExtentions.h"
#include "engine/math/Math.h"

namespace {

/// The reference log has this in place of the recording's name, which is known only after the upload.
constexpr const char* GameNamePlaceholder = "@";

// In metres. To see which way the opponent runs, their place is moved on by the first value. If that changes the
// distance to the ball by less than the second, they count as standing still.
constexpr float ProbingStep = 0.3f, LeastApproach = 0.1f;

/// The shot that the character has just struck, without its difficulty, which the player did not choose.
TennisAction StruckShot(const AgentView& view) {
    const ShotPositionedAction& shot = view.Own().ActionPoints.ExecutedPlannedHitPoint;
    TennisAction action;
    action.ActionType = ActionsType::SetHitPoint;
    action.IsBottomPlayer = view.IsBottom;
    action.Position = shot.Positon;
    action.ShotType = shot.ShotType == ShotTypes::Difficult ? ShotTypes::None : shot.ShotType;
    action.ShotTiming = shot.ShotTiming;
    return action;
}

float HpOppDistance(const AgentView& view, glm::vec3 opponent) {
    return glm::distance(view.Own().ActionPoints.ExecutedPlannedHitPoint.Positon, opponent);
}

}  // namespace

void AgentLearning::Capture::Take(const AgentView& view) {
    IRecordPartSerializableExtentions::GetAsBytesToBuffer(view.Frame, Buffer);
    FrameNo = view.FrameNo;
    IsHeld = true;
}

void AgentLearning::Reset() {
    _moveFrame.IsHeld = _hitFrame.IsHeld = _secondHitFrame.IsHeld = false;
}

void AgentLearning::OnNextFrame(const AgentView& view, bool doLearning) {
    _doLearning = doLearning;
    switch (view.Own().GameState) {
        case GameStates::ServePreparation: WatchServePreparation(view); break;
        case GameStates::Serve: WatchServe(view); break;
        case GameStates::RecoveryMovement: WatchRecovery(view); break;
        case GameStates::PrepareReceiveServe: WatchReceiver(view); break;
        case GameStates::PrepareReturnServe:
        case GameStates::PrepareReturnShot: WatchReturnPreparation(view); break;
        case GameStates::Shot: WatchShot(view); break;
        case GameStates::NotInGame: break;
    }
}

void AgentLearning::WatchServePreparation(const AgentView& view) {
    if (!_moveFrame.IsHeld) BeginMove(view);
    FollowMove(view);
}

void AgentLearning::WatchServe(const AgentView& view) {
    const ShotPositionedAction& shot = view.Own().ActionPoints.ExecutedPlannedHitPoint;
    if (!_moveFrame.IsHeld || !shot.IsRealNew()) return;

    TennisActionExt serve{
        .Action = StruckShot(view), .ServePosition = _movePoint, .IsSecondServe = view.Frame.Judge.IsSecondServeNow};
    serve.Action.Power = shot.Power;
    serve.Action.Precision = shot.Precision;
    _moveFrame.IsHeld = false;
    HandOver(view, _moveFrame, serve);
}

void AgentLearning::WatchRecovery(const AgentView& view) {
    if (!_moveFrame.IsHeld) {
        BeginMove(view);
        _playerPosition = view.Own().Position;
        _movePointStartTime = _movePointEndTime = view.Frame.Time;
    }
    if (FollowMove(view) && _movePointEndTime == _movePointStartTime) _movePointEndTime = view.Frame.Time;
}

/// Every move of the server is a new situation. The receiver's answer is the place to which they are running, or at
/// which they stand.
void AgentLearning::WatchReceiver(const AgentView& view) {
    if (!_moveFrame.IsHeld || view.Opponent().ActionPoints.ExecutedMovePoint.IsRealNew()) {
        BeginMove(view);
        if (const MovePositionedAction& move = view.Own().ActionPoints.ExecutedMovePoint; move.IsExist) {
            _movePoint = move.Positon;
            _movePointFast = move.IsFastMotion;
        }
    }
    FollowMove(view);
}

/// The opponent has struck, so the character has now reached the place at which it wanted to wait.
void AgentLearning::WatchReturnPreparation(const AgentView& view) {
    const bool isMoveOver = std::exchange(_moveFrame.IsHeld, false);
    const bool isRally = view.Own().GameState == GameStates::PrepareReturnShot;
    if (isRally ? isMoveOver : !_hitFrame.IsHeld) {
        _hitFrame.Take(view);
        _oppPosition = view.Opponent().Position;
    }
    if (!_secondHitFrame.IsHeld && view.BallPassedSecondHitPoint()) {
        _secondHitFrame.Take(view);
        _oppPositionSec = view.Opponent().Position;
        _oppTargetPositionSec = view.OpponentGoal();
    }
    if (!isMoveOver) return;

    TennisActionExt move = DescribeMove(view);
    if (isRally) move.RecoveryDistance = glm::distance(_movePoint, _playerPosition);
    HandOver(view, _moveFrame, move);
}

void AgentLearning::WatchShot(const AgentView& view) {
    if (!_hitFrame.IsHeld || !view.Own().ActionPoints.ExecutedPlannedHitPoint.IsRealNew()) return;

    // The strike has used up the power shot, so the frame before must tell whether it was one.
    const PowerShotStates power = _agent.PreviousPowerState();
    const bool isPowered = power == PowerShotStates::Activated;
    HandOver(view, _hitFrame,
             {.Action = StruckShot(view),
              .IsPowered = isPowered,
              .IsPowerShotReady = isPowered || power == PowerShotStates::ReadyToUse,
              .HpOppDistance = HpOppDistance(view, _oppPosition)});
}

// Moves

/// As long as the character is not ordered to move, its decision counts as staying.
void AgentLearning::BeginMove(const AgentView& view) {
    _moveFrame.Take(view);
    _movePoint = view.Own().Position;
    _movePointFast = false;
    _movePointStamina = view.Own().Stamina;
}

/// Returns whether a move was ordered in this frame.
bool AgentLearning::FollowMove(const AgentView& view) {
    const MovePositionedAction& move = view.Own().ActionPoints.ExecutedMovePoint;
    if (!move.IsRealNew()) return false;

    _movePoint = move.Positon;
    _movePointFast = move.IsFastMotion;
    _movePointStamina = view.Own().Stamina;
    return true;
}

TennisActionExt AgentLearning::DescribeMove(const AgentView& view) const {
    TennisActionExt move{.QuickRecoveryStamina = TennisActionExt::StaminaLevel(_movePointStamina),
                         .RecoveryDelay = std::max(_movePointEndTime - _movePointStartTime, 0.f)};
    move.Action.ActionType = ActionsType::SetMovePoint;
    move.Action.IsBottomPlayer = view.IsBottom;
    move.Action.Position = _movePoint;
    move.Action.IsFastMotion = _movePointFast;
    return move;
}

// To the agent

void AgentLearning::HandOver(const AgentView& view, const Capture& situation, TennisActionExt decision) {
    const bool hasSecondHit = std::exchange(_secondHitFrame.IsHeld, false);
    if (!_doLearning) return;

    const bool isMove = decision.Action.ActionType == ActionsType::SetMovePoint;
    AgentMarkers::ShowLearned(decision.Action.Position);
    if (isMove) LastLearningRecoveryDelay = decision.RecoveryDelay;
    Teach(situation, decision);
    if (!hasSecondHit) return;

    decision.HpOppDistance = HpOppDistance(view, _oppPositionSec);
    if (!isMove) {
        decision.OppDirection = GetOppDirection(_oppPositionSec, _oppTargetPositionSec, decision.Action.Position);
    }
    Teach(_secondHitFrame, decision);
}

void AgentLearning::Teach(const Capture& situation, const TennisActionExt& decision) const {
    const engine::Bytes record = IRecordPartSerializableExtentions::GetAsBytes(decision);
    AgentLibrary::Get().LearnAction(_agent.Id(), situation.Buffer.data(), situation.Buffer.size(), record.data(),
                                    record.size(), GameNamePlaceholder, situation.FrameNo - 1);
}

OppMovesTowardsBallType AgentLearning::GetOppDirection(glm::vec3 oppPosition, glm::vec3 oppTarget,
                                                       glm::vec3 ballTarget) {
    using enum OppMovesTowardsBallType;
    const glm::vec3 ball = engine::Flat(ballTarget);
    const glm::vec3 moved = oppPosition + ProbingStep * engine::Flat(engine::Normalize(oppTarget - oppPosition));
    const float approach = glm::distance(oppPosition, ball) - glm::distance(moved, ball);
    if (std::abs(approach) < LeastApproach) return OPPONENT_STILL;

    return approach > 0 ? OPPONENT_MOVES_TOWARDS_BALL : OPPONENT_MOVES_FROM_BALL;
}
