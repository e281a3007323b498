/*
 * Keeps one character's stamina between 0 and a maximum that follows from the skill. Match events
 * change it in lumps: breaks give some back, while shots and movement orders cost some. Update
 * adds the gradual part, a gain while idle and a cost for the distance run. Other code asks for
 * the consequences, which are slower adjustment, less precision or a refused fast recovery, and
 * these queries raise an event for the effect. A match start or restart fills the stamina and
 * decides whether events count at all.
 */
#include "match/input/shot/StaminaController.h"

#include "core/session/Grid.h"
#include "core/util/RandomGenerator.h"
#include "data/profile/PlayerData.h"
#include "engine/base/Statics.h"
#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "match/character/model/Character.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"

using enum StaminaController::StaminaModifierSource;

namespace {

const engine::StaticReset switchStaminaOn{[] { StaminaController::IsUseStamina = true; }};

constexpr float SkillRelief = 0.5f;
constexpr float SpeedOfLateRun = 5;  // stands in for the negative speed of a run that has no time at all
constexpr float ShortestFastRecovery = 2;

}  // namespace

void StaminaController::Subscribe(bool state) {
    _subscriptions.Clear();
    if (!state) return;

    _subscriptions += Judge::MatchStart_E.Connect(this, &StaminaController::OnMatchStart);
    _subscriptions += Judge::MatchRestartedEvent.Connect(this, &StaminaController::OnMatchStart);
    _subscriptions += Judge::NewServe_E.Connect(this, &StaminaController::OnNewServe);
    _subscriptions += CharacterGameBehaviour::HitBall_E.Connect(this, &StaminaController::OnHitBall);
    _subscriptions += CharacterMotion::CharacterMoveTo_E.Connect(
        [this](const auto& move) { OnCharacterMoveTo(move.PlayerCourtSide, move.MoveParams, *move.Motion); });
}

void StaminaController::OnMatchStart() {
    _stamina = MaxStamina();
    // The static switch is taken over at this point, so changing it during a match does nothing
    // here until the next start or restart.
    IsModifyStaminaWithGameEvents = IsUseStamina;
}

void StaminaController::OnNewServe(const NewServeEventArgs& serve) {
    // A serve without a goal reason does not follow a finished point, so it brings no rest.
    if (!IsModifyStaminaWithGameEvents || serve.GoalReason == GoalReasonTypes::None) return;

    // In a match that is only a tie-break, winning the set or a game brings no long break, so such
    // a serve counts as an ordinary one.
    const bool hasGames = !Grid::JDG->CurrentOrPreviousMatch()->IsTieBreakOnly;
    // Only one of the three gains is given: a won set replaces the gain for a game and does not
    // add to it.
    if (hasGames && serve.LastBallStatusType == LastBallStatusType::SetWon) {
        ModifyStamina(MaxStamina() * NEW_SET_STAMINA_INCREASE_RATIO, NewSet);
    } else if (hasGames && serve.LastBallStatusType == LastBallStatusType::GameWon) {
        ModifyStamina(MaxStamina() * NEW_GAME_STAMINA_INCREASE_RATIO, NewGame);
    } else {
        ModifyStamina(NEW_SERVE_STAMINA_MODIFIER, NewServe);
    }
}

void StaminaController::OnHitBall(const HitBallEventArgs& hit) {
    if (!IsModifyStaminaWithGameEvents || hit.ShotFromSide != _character->CourtSide()) return;

    switch (hit.ShotType) {
        case ShotTypes::Serve: return ModifyStamina(-SERVE_SHOT_STAMINA_MODIFIER, ServeShot);
        case ShotTypes::Lob: return ModifyStamina(-LOB_SHOT_STAMINA_MODIFIER, LobShot);
        case ShotTypes::Smash: return ModifyStamina(-SMASH_SHOT_STAMINA_MODIFIER, SmashShot);
        case ShotTypes::Difficult: return ModifyStamina(-DIFFICULT_SHOT_STAMINA_MODIFIER, DifficultShot);
        // Slices, volleys and the other remaining types all cost the general amount, and are
        // reported with the source TopspinShot.
        default: return ModifyStamina(-GENERAL_SHOT_STAMINA_MODIFIER, TopspinShot);
    }
}

void StaminaController::OnCharacterMoveTo(PlayerCourtSides side, const MoveParams& order,
                                          const AnimatedMotion& motion) {
    if (!IsModifyStaminaWithGameEvents || side != _character->CourtSide()) return;

    // This is the price for starting to move, paid once per order. The distance itself is charged
    // step by step in CalcStepChange.
    if (motion.MotionParametrs.IsAutoAdjustmentMotion) {
        ModifyStamina(-RESPONCE_STAMINA_REDUCE_MODIFIER, Responce);
    } else {
        const float cost =
            order.IsFastMotion ? FAST_RECOVERY_STAMINA_REDUCE_MODIFIER : RECOVERY_STAMINA_REDUCE_MODIFIER;
        ModifyStamina(-cost, Recovery);
    }
    // Comes on top of the cost above, so one order can raise two modification events.
    if (motion.IsHardDirectionChangeMotion()) {
        ModifyStamina(-HARD_DIRECTION_CHANGE_STAMINA_REDUCE_MODIFIER, HardDirectionChange);
    }
}

void StaminaController::Update() {
    if (!IsModifyStamina()) return;

    _perFrameStaminaModifier = CalcStepChange();
    // The overload without a source applies no skill relief and raises no event, so listeners hear
    // only of the lump changes. It has to run once per step, as the amount is measured by
    // Clock::Step.
    ModifyStamina(_perFrameStaminaModifier);
}

bool StaminaController::IsModifyStamina() const {
    const GameStates state = _character->GameBehaviour()->GameState();
    const bool isInRally = state != GameStates::NotInGame && state != GameStates::ServePreparation &&
                           state != GameStates::PrepareReceiveServe;

    const AnimatedMovementSystem& movement = *_character->AnimatedMovementSystem;
    // A character who shows disappointment neither tires nor recovers. The event handlers do not
    // ask this; they check only the IsModifyStaminaWithGameEvents part.
    const bool hasGivenUp = movement.IsDisapointmentInExecution() || movement.IsDisapointmentWithMotionInExecution() ||
                            movement.CurrentMovementState() == MovementState::Disapointment;
    return IsModifyStaminaWithGameEvents && isInRally && !hasGivenUp;
}

float StaminaController::CalcStepChange() const {
    const AnimatedMovementSystem& movement = *_character->AnimatedMovementSystem;
    if (!movement.CurrentMotion()) {
        // Without a motion only the idle animation restores stamina; during any other, such as a
        // hit, it stands still.
        return movement.IsIdleAnimation() ? IDLE_STAMINA_INCREASE_COEFF * engine::Clock::Step : 0;
    }

    const MotionParametrs& run = movement.CurrentMotion()->MotionParametrs;
    const float costPerMetre = run.IsAutoAdjustmentMotion          ? RESPONCE_STAMINA_REDUCE_MODIFIER
                               : run.MotionCategories.IsFastMotion ? FAST_RECOVERY_STAMINA_REDUCE_COEFF
                                                                   : RECOVERY_STAMINA_REDUCE_COEFF;
    // The speed is capped by what the character can run: a desired 7 with a running speed of 6 is
    // charged as 6. Step times speed is the distance covered, so a longer run costs more.
    const float speed =
        run.DesiredMotionSpeed < 0 ? SpeedOfLateRun : engine::Min(run.DesiredMotionSpeed, _character->RunningSpeed());
    return -(engine::Clock::Step * costPerMetre * speed);
}

void StaminaController::SetCustomStaminaValueNormalized(float share) {
    _stamina = engine::Clamp01(share) * MaxStamina();
}

float StaminaController::CalcSpeedDecreaseNoramlCoeff(bool& isSlowed) const {
    const float share = StaminaPercents();
    // The random number is taken on every call, also when the curve gives no chance of slowing, so
    // the count drawn from the gameplay generator does not depend on stamina.
    isSlowed = _speedDecreaseProbabilityCurve.Evaluate(share) > Grid::GameplayRandomGenerator->GetRandomValue();
    if (!isSlowed) return 1;

    RaiseEffect(StaminaEffectsTypes::AdjustmentSpeed);
    return 1 - _speedDecreasePercentCurve.Evaluate(share);
}

float StaminaController::CalcPrecisionDecreaseCoeff() const {
    // Raised on every call, even if the curve then takes nothing away, so asking for the
    // coefficient is not free of side effects.
    RaiseEffect(StaminaEffectsTypes::Precision);
    return 1 - _precisionDecreasePercentCurve.Evaluate(StaminaPercents());
}

bool StaminaController::IsEnoughStaminaForFastRecovey() const {
    // The price of the order plus that of the shortest run of 2 metres. The event below is raised
    // only when the recovery is refused.
    const float cost =
        FAST_RECOVERY_STAMINA_REDUCE_MODIFIER + ShortestFastRecovery * FAST_RECOVERY_STAMINA_REDUCE_COEFF;
    if (_stamina >= StaminaModificationReduceCoeff() * cost) return true;

    RaiseEffect(StaminaEffectsTypes::FastRecovery);
    return false;
}

float StaminaController::StaminaModificationReduceCoeff() const {
    // Full skill halves a change, and no skill leaves it whole. Ordinary gains such as the one for
    // a new serve are reduced in the same way as costs.
    return 1 - SkillRelief * _character->PlayerData()->FinalSkills.GetNormalValueFromDefault(SkillPointType::Stamina);
}

void StaminaController::ModifyStamina(float value, StaminaModifierSource source) {
    // The long breaks are shares of the maximum, which holds the skill already.
    if (source != NewGame && source != NewSet) value *= StaminaModificationReduceCoeff();

    // Raised before the change and with the unclamped value. If 4 are left and a shot costs 10,
    // listeners are told -10 although only 4 are lost.
    StaminaModified_E.Raise({value, value / MaxStamina(), source, _character->CourtSide()});
    ModifyStamina(value);
}

void StaminaController::ModifyStamina(float value) {
    _stamina = engine::Clamp(_stamina + value, 0, MaxStamina());
}

float StaminaController::MaxStamina() const {
    const Data::PlayerSkills& skills = _character->PlayerData()->FinalSkills;
    // Stores the present skill points and compares them with the former ones in one go, so the
    // physical value is looked up only after the points have changed. A lower maximum trims
    // _stamina only at its next modification.
    if (std::exchange(_maximum.Points, skills.Stamina) != skills.Stamina) {
        _maximum.Stamina = skills.GetPhysicalValue(SkillPointType::Stamina);
    }
    return _maximum.Stamina;
}

void StaminaController::RaiseEffect(StaminaEffectsTypes effect) const {
    StaminaEffect_E.Raise({effect, _character->CourtSide()});
}
