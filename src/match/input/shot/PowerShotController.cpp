/*
 * Drives the charge of one character's power shot as a small state machine fed by match events. A
 * struck ball moves RechargingDelay to Recharging, the fixed routine ends in ReadyToUse, and the
 * button or a forced decision leads to Activated. Using the shot, or a perfect swipe, starts the
 * recharge over, while a goal, a new serve or a restart stops it. Init must come first, since
 * entering a state reads the character's court side.
 */
#include "match/input/shot/PowerShotController.h"

#include "engine/scene/Clock.h"
#include "match/character/model/Character.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"

using enum PowerShotStates;

void PowerShotController::SubscribeToEvents(bool state) {
    _subscriptions.Clear();
    if (!state) return;

    const auto loseCharge = [this] { StopRechargeIn(RechargingDelay); };
    _subscriptions += Judge::MatchStart_E.Connect([this] { _state = RechargingDelay; });
    _subscriptions += Judge::MatchRestartedEvent.Connect(loseCharge);
    _subscriptions += Judge::NewServe_E.Connect(loseCharge);
    _subscriptions += Judge::Goal_E.Connect(loseCharge);
    _subscriptions += CharacterGameBehaviour::HitBall_E.Connect(this, &PowerShotController::OnHitBall);
    _subscriptions += CharacterGameBehaviour::SetHitPoint_E.Connect(this, &PowerShotController::OnSetHitPoint);
}

void PowerShotController::OnHitBall() {
    // A hit by either side counts, as no side is checked. In other states it is ignored, so later
    // hits of the rally do not restart the charge.
    if (_state == RechargingDelay) StartRecharge();
}

/// A perfect swipe is played as a power shot, and so it spends the charge.
void PowerShotController::OnSetHitPoint(const SetHitPointEventArgs& shot) {
    if (shot.ShotSourceCourtSide != _character->CourtSide() || !shot.ShotPoint || shot.IsExecuted) return;

    if (shot.ShotType != ShotTypes::Serve && shot.ShotPoint->IsPerfectSwipe()) StartRecharge();
}

void PowerShotController::TryActivatePowerShot() {
    if (_state == ReadyToUse) Enter(Activated);
}

void PowerShotController::ForceActivatePowerShot() {
    StopRechargeIn(Activated);
}

bool PowerShotController::TryUsePowerShot(float& power, float random) {
    if (!IsNextReturnPowerShot()) return false;

    // Must follow the check above, because it leaves Activated. With IsAllwaysActive it also
    // restarts a charge that was still building up.
    StartRecharge();
    power += PowerUpRange.GetValueFromNormalazedValue(random);
    return true;
}

void PowerShotController::StartRecharge() {
    StopRechargeIn(Recharging);
    _rechargeCoroutine.Restart(Recharge(), _character);
}

/// A round takes two steps. Added up in floats there are 126 of them, and recordings depend on that.
engine::FixedRoutine PowerShotController::Recharge() {
    for (_rechargeTime = 0; _rechargeTime < POWER_SHOT_RECHARGE_TIME; _rechargeTime += 2 * engine::Clock::Step) {
        co_await FixedWaitForFrames(1);
    }
    Enter(ReadyToUse);
}

void PowerShotController::StopRechargeIn(PowerShotStates state) {
    _rechargeCoroutine.Stop();
    Enter(state);
}

void PowerShotController::Enter(PowerShotStates state) {
    // Set before the event, so that a listener that asks State() gets the new state.
    _state = state;
    PowerShotState_E.Raise({state, _character->CourtSide()});
}
