/*
 * Ties each wait to the events that end it. Constructors and Reset connect through EndWith or
 * EndWithHit, and the first event to arrive runs Complete, which sets the flag a waiting routine
 * can check.
 */
#include "match/referee/WaitConditions.h"

#include "core/types/GameplayExtentions.h"
#include "engine/base/ArgumentException.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "match/referee/strike/ServeGame.h"

void MatchWait::EndWithHit(PlayerCourtSides side) {
    // The handler keeps a bare `this`. That holds because the wait owns the connection and cannot
    // be copied.
    _listening += CharacterGameBehaviour::HitBall_E.Connect([this, side](const HitBallEventArgs& hit) {
        if (side == PlayerCourtSides::None || hit.ShotFromSide == side) Complete();
    });
}

void MatchWait::Forget() {
    _listening.Clear();
    _isCompleted = false;
}

void MatchWait::Complete() {
    // Drops all connections together, so a wait with several endings is completed by the first and
    // ignores the rest.
    _listening.Clear();
    _isCompleted = true;
}

WaitForHit::WaitForHit(PlayerCourtSides side) {
    // EndWithHit would take None as either side. Without this check the wait would end with
    // anybody's strike; with it, it never completes.
    if (side != PlayerCourtSides::None) EndWithHit(side);  // nobody strikes from no side
}

void WaitForMatchStarted::Reset() {
    Forget();
    EndWith(Judge::MatchStart_E);
}

WaitForRecoveryPoint::WaitForRecoveryPoint(PlayerCourtSides playerSide) : _playerSide(playerSide) {
    if (playerSide == PlayerCourtSides::None) throw engine::ArgumentException("playerSide", "A side is needed.");
    Reset();
}

void WaitForRecoveryPoint::Reset() {
    // Without this a repeated Reset would add a second connection and leave the old completion
    // standing.
    Forget();
    EndWith(IsTop(_playerSide) ? AnimatedMovementSystem::RecoveryPointForTopPlayer_E
                               : AnimatedMovementSystem::RecoveryPointForBottomPlayer_E);
}

void WaitForServeIdealPosition::Reset() {
    Forget();
    EndWith(ServeGame::ServeIdealPos_E);
}

namespace YieldInstructions {

WaitForGoal::WaitForGoal() {
    EndWith(Judge::Goal_E);
}

WaitForHitOrGoal::WaitForHitOrGoal(PlayerCourtSides side) {
    EndWith(Judge::Goal_E);
    EndWith(Judge::ServeEnd_E);
    EndWithHit(side);
}

WaitForNewServe::WaitForNewServe() {
    EndWith(Judge::NewServe_E);
}

}  // namespace YieldInstructions
