#pragma once

#include <memory>

#include "core/session/OwnedFixedRoutine.h"
#include "core/types/PlayerCourtSides.h"
#include "core/util/Range.h"
#include "engine/base/Enum.h"
#include "engine/base/Event.h"

class Character;
struct SetHitPointEventArgs;

/// RechargingDelay lasts from the end of a point until the next serve is struck. The numbers stand in recordings.
enum class PowerShotStates { Recharging, ReadyToUse, Activated, RechargingDelay };
ENUM_NAMES(PowerShotStates, Recharging, ReadyToUse, Activated, RechargingDelay)

/// A charge that builds up during a rally and, once activated, makes the character's next return stronger. It is lost
/// when the point ends. CharacterGameBehaviour::PowerShotController.
class PowerShotController {
public:
    static constexpr float POWER_SHOT_RECHARGE_TIME = 5;

    struct PowerShotStateEventArgs {
        PowerShotStates State;
        PlayerCourtSides CourtSide;
    };

    /// Raised whenever a state is entered, also the same one again; but not at the start of a match.
    static inline engine::Event<const PowerShotStateEventArgs&> PowerShotState_E;

    /// What a power shot adds to the power factor of 1.
    Range PowerUpRange{0.1f, 0.25f};

    /// Every return is a power shot.
    bool IsAllwaysActive = false;

    void Init(Character& character) { _character = &character; }
    void SubscribeToEvents(bool state);

    PowerShotStates State() const { return _state; }
    /// From 0 to 100.
    float RechargePercents() const { return _rechargeTime / POWER_SHOT_RECHARGE_TIME * 100; }
    bool IsNextReturnPowerShot() const { return _state == PowerShotStates::Activated || IsAllwaysActive; }

    /// The player's button: it needs a full charge.
    void TryActivatePowerShot();
    /// An agent's or a recording's decision: it is never refused.
    void ForceActivatePowerShot();

    /// Spends an activated charge on a return, and raises `power` by the part of PowerUpRange that `random` names.
    bool TryUsePowerShot(float& power, float random);

private:
    void OnHitBall();
    void OnSetHitPoint(const SetHitPointEventArgs& shot);

    void StartRecharge();
    engine::FixedRoutine Recharge();
    void StopRechargeIn(PowerShotStates state);
    void Enter(PowerShotStates state);

    Character* _character = nullptr;
    engine::Connections _subscriptions;
    PowerShotStates _state = PowerShotStates::Recharging;
    OwnedFixedRoutine _rechargeCoroutine;
    float _rechargeTime = 0;
};
