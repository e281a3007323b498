#pragma once

#include <cstdint>
#include <limits>

#include "core/types/PlayerCourtSides.h"
#include "engine/base/Enum.h"
#include "engine/base/Event.h"
#include "engine/math/Curve.h"

class Character;
struct AnimatedMotion;
struct HitBallEventArgs;
struct MoveParams;
struct NewServeEventArgs;

/// A character's breath: CharacterGameBehaviour::StaminaController. Runs and shots spend it; standing still and the
/// breaks between points give it back. Who has little left is slower to some balls and aims worse.
///
/// Stamina is counted in the points of the stamina skill, whose physical value is the maximum.
class StaminaController {
public:
    enum class StaminaModifierSource {
        NewServe,
        NewGame,
        NewSet,
        Responce,
        Recovery,
        HardDirectionChange,
        TopspinShot,
        DifficultShot,
        LobShot,
        ServeShot,
        SmashShot
    };

    /// A planned return was slowed; a shot lost precision; a fast recovery was refused.
    enum class StaminaEffectsTypes { AdjustmentSpeed, Precision, FastRecovery };

    struct StaminaModifiedEventArgs {
        float Amount;    // negative for a cost
        float Percents;  // the same as a share of the maximum
        StaminaModifierSource Source;
        PlayerCourtSides CourtSide;
    };

    struct StaminaEffectEventArgs {
        StaminaEffectsTypes EffectType;
        PlayerCourtSides CourtSide;
    };

    /// Just before a change is applied; not for the small changes of every step.
    static inline engine::Event<const StaminaModifiedEventArgs&> StaminaModified_E;
    static inline engine::Event<const StaminaEffectEventArgs&> StaminaEffect_E;

    /// Whether matches use stamina at all. A change counts for both characters, from the next match on.
    static inline bool IsUseStamina = true;

    // Drain for each metre run, and regain for each second stood.
    float RECOVERY_STAMINA_REDUCE_COEFF = 0.01f;
    float FAST_RECOVERY_STAMINA_REDUCE_COEFF = 0.3f;
    float IDLE_STAMINA_INCREASE_COEFF = 1;

    // What it costs to start a move. That of the run to a return is also its drain for each metre.
    float RECOVERY_STAMINA_REDUCE_MODIFIER = 0;
    float FAST_RECOVERY_STAMINA_REDUCE_MODIFIER = 0.5f;
    float RESPONCE_STAMINA_REDUCE_MODIFIER = 0.5f;
    float HARD_DIRECTION_CHANGE_STAMINA_REDUCE_MODIFIER = 3;

    // What a shot costs.
    float GENERAL_SHOT_STAMINA_MODIFIER = 1;
    float DIFFICULT_SHOT_STAMINA_MODIFIER = 3;
    float SERVE_SHOT_STAMINA_MODIFIER = 1.5f;
    float LOB_SHOT_STAMINA_MODIFIER = 1;
    float SMASH_SHOT_STAMINA_MODIFIER = 1.5f;

    // What a break gives back; the ratios are shares of the maximum.
    float NEW_SERVE_STAMINA_MODIFIER = 5;
    float NEW_GAME_STAMINA_INCREASE_RATIO = 0.5f;
    float NEW_SET_STAMINA_INCREASE_RATIO = 0.8f;

    /// While this is off, playing changes nothing.
    bool IsModifyStaminaWithGameEvents = true;

    void Init(Character& character) { _character = &character; }
    void Subscribe(bool state);

    /// Called in every physics step of a point.
    void Update();

    float Stamina() const { return _stamina; }
    /// From 0 to 1.
    float StaminaPercents() const { return _stamina / MaxStamina(); }
    float PerFrameStaminaModifier() const { return _perFrameStaminaModifier; }

    /// Sets the stamina to any value, without an event.
    void SetCustomStaminaValue(float stamina) { _stamina = stamina; }
    void SetCustomStaminaValueNormalized(float share);

    /// The speed factor of one planned return. It always draws once from the gameplay generator.
    float CalcSpeedDecreaseNoramlCoeff(bool& isSlowed) const;
    float CalcPrecisionDecreaseCoeff() const;

    /// Whether there is enough stamina for a fast recovery. If not, StaminaEffect_E is raised.
    bool IsEnoughStaminaForFastRecovey() const;

    /// From 1 for the lowest stamina skill to 0.5 for the highest.
    float StaminaModificationReduceCoeff() const;

    void ModifyStamina(float value, StaminaModifierSource source);

private:
    void OnMatchStart();
    void OnNewServe(const NewServeEventArgs& serve);
    void OnHitBall(const HitBallEventArgs& hit);
    void OnCharacterMoveTo(PlayerCourtSides side, const MoveParams& order, const AnimatedMotion& motion);

    bool IsModifyStamina() const;
    float CalcStepChange() const;
    void ModifyStamina(float value);
    float MaxStamina() const;
    void RaiseEffect(StaminaEffectsTypes effect) const;

    // Over the share of stamina that is left.
    engine::Curve _speedDecreaseProbabilityCurve = engine::Curve::Linear({{0, 0.8f}, {0.5f, 0.5f}, {1, 0}});
    engine::Curve _speedDecreasePercentCurve = engine::Curve::Linear({{0, 0.3f}, {0.5f, 0.2f}, {1, 0}});
    engine::Curve _precisionDecreasePercentCurve = engine::Curve::Linear({{0, 0.3f}, {1, 0}});

    Character* _character = nullptr;
    engine::Connections _subscriptions;
    float _stamina = 0;
    float _perFrameStaminaModifier = 0;

    /// The maximum that so many points of the skill give: it is asked for several times a step.
    mutable struct {
        std::int32_t Points = std::numeric_limits<std::int32_t>::min();
        float Stamina = 0;
    } _maximum;
};
