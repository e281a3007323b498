/*
 * Runs a counted task from Start to Finish and tells its listeners through Updated. Strikes arrive
 * over WhileActive, which Start fills and Finish clears; OnHitBall sorts them by side, and a
 * subclass answers with a counted or a failed try.
 */
#include "match/referee/objectives/MatchObjective.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "core/types/GameplayExtentions.h"
#include "engine/base/Strings.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "profile/controller/PlayerController.h"

namespace MatchObjectives {

MatchObjective::MatchObjective(std::int32_t times, std::string_view descriptionKey)
    : TargetValue(times), Description(LocalizationManager::Format(descriptionKey, times)) {}

std::string MatchObjective::CompletedDescription() const {
    return engine::ReplaceAll(Description + "<sprite name=Checkmark>", "\n", " ");
}

void MatchObjective::Start() {
    _state = ObjectiveState::Active;
    SetValue(0);
    WhileActive += CharacterGameBehaviour::HitBall_E.Connect(this, &MatchObjective::OnHitBall);
    OnStart();
    Updated.Raise({this});
}

void MatchObjective::SetValue(std::int32_t value) {
    if (std::exchange(_value, value) != value) Updated.Raise({.Objective = this, .IsValueUpdate = true});
}

void MatchObjective::IncValue() {
    // A listener may end the match, and then the referee fails the objective and lets go of it.
    const auto keptAlive = weak_from_this().lock();
    if (_value < TargetValue) SetValue(_value + 1);
    // With a target of 3, the third try first raises an update for the value and then completes.
    // The state is asked again because a listener to that update may have finished the objective
    // already, and it would otherwise finish twice.
    if (_value == TargetValue && _state == ObjectiveState::Active) Complete();
}

void MatchObjective::OnTryFailed() {
    const auto keptAlive = weak_from_this().lock();
    Updated.Raise({.Objective = this, .IsObjectiveTryFailed = true});
}

void MatchObjective::Finish(ObjectiveState state) {
    const auto keptAlive = weak_from_this().lock();
    // State and subscriptions are settled before the hooks and listeners run, so the last update
    // already shows the final state; ObjectiveList lets go of the objective by it.
    _state = state;
    WhileActive.Clear();
    state == ObjectiveState::Completed ? OnCompleted() : OnFailed();
    OnFinalize();
    Updated.Raise({this});
}

bool MatchObjective::IsTestObjectiveVariant() {
    return Grid::PLC->IsAutotestAccount();
}

void MatchObjective::OnHitBall(const HitBallEventArgs& hit) {
    IsBottom(hit.ShotFromSide) ? OnPlayerHit(hit) : OnOpponentHit(hit);
}

}  // namespace MatchObjectives
