/*
 * Counts down while a character's side is to serve, and serves for it when the time is up. A new
 * serve starts the countdown; a target set by the character's own side, the end of the match or
 * disabling the component stops it. When it runs out, ServeWhenTimeIsUp picks a target, hands it
 * to the character's game behaviour and then closes the serve game.
 */
#include "match/character/adjustment/CharacterAutoServe.h"

#include "ai/learning/PluginAI.h"
#include "core/session/Grid.h"
#include "match/character/model/Character.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/physics/court/Area.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "match/referee/strike/ServeGame.h"

namespace {

constexpr float Precision = 0.5f;
constexpr float Power = 0.5f;

}  // namespace

void CharacterAutoServe::OnEnable() {
    WhileEnabled += Judge::NewServe_E.Connect(this, &CharacterAutoServe::OnNewServe);
    WhileEnabled += Judge::MatchEnd_E.Connect(this, &CharacterAutoServe::StopWaiting);
    WhileEnabled += CharacterGameBehaviour::SetHitPoint_E.Connect(this, &CharacterAutoServe::OnSetHitPoint);
}

void CharacterAutoServe::OnNewServe(const NewServeEventArgs& serve) {
    const MatchTypes type = Grid::JDG->CurrentAndLastMatchType();
    // Returns before StopWaiting, so in these two match types a new serve neither starts nor stops
    // a countdown.
    if (type == MatchTypes::Free || type == MatchTypes::Replay) return;

    // Stopped whichever side serves, so that a countdown from the previous serve cannot run on
    // when the serve passes to the other side.
    StopWaiting();
    if (serve.ServeSide == _character->CourtSide()) StartWaiting();
}

void CharacterAutoServe::OnSetHitPoint(const SetHitPointEventArgs& shot) {
    if (shot.Position && !shot.IsExecuted && shot.ShotSourceCourtSide == _character->CourtSide()) StopWaiting();
}

void CharacterAutoServe::StartWaiting() {
    _autoServeFixedCoroutine.Restart(ServeWhenTimeIsUp(), this);
}

void CharacterAutoServe::StopWaiting() {
    _autoServeFixedCoroutine.Stop();
}

engine::FixedRoutine CharacterAutoServe::ServeWhenTimeIsUp() {
    co_await FixedWaitForSeconds(AutoServeTime);

    // A player whose ball is in the air is given the whole time again.
    if (ServeGame::Instance->Status() == ServeMiniGameStatus::Update) co_return StartWaiting();

    CharacterGameBehaviour& behaviour = *_character->GameBehaviour();
    const glm::vec3 target = ChooseTarget();
    if (_character->Motion()->ExecutedMovePoint) {
        _character->PluginAI->IsPreServeMoveFrame = true;
        behaviour.DelayedServeHit(Precision, Power, target, TimingState::None);
    } else {
        behaviour.ServeHit(Precision, Power, target, TimingState::None, ShotInputType::Auto);
    }
    ServeGame::Instance->CloseGame();
}

/// So far inside the box that the whole shot circle lies in it: nobody should lose a point by a serve that he has left
/// to the game.
glm::vec3 CharacterAutoServe::ChooseTarget() const {
    const PlayerCourtSides side = _character->CourtSide();
    const Area& box = Grid::JDG->GetTargetShotArea(side, /*isServing*/ true);
    const float radius = _character->GameBehaviour()->ShotCircle().GetServeShotCircleRadiusForPrecision(Precision);
    // The margin is the circle's radius at the same Precision that goes into the strike; with
    // another value there, the circle and the margin would no longer match.
    return box.ClampPoint(Grid::JDG->GetServeShotPosition(side), box.ClampMargin(radius));
}
