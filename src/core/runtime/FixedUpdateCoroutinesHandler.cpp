#include "core/runtime/FixedUpdateCoroutinesHandler.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"

using engine::Clock;
using engine::Engine;
using engine::Phase;

void FixedUpdateCoroutinesHandler::RunInStep(Slot& slot, Slot action) {
    if (engine::Time().Scale() == 0) return action();
    slot = std::move(action);
}

void FixedUpdateCoroutinesHandler::InvokeActionAndSetToNull(Slot& slot) {
    // Cleared first, so that an action that fails does not run again in every step.
    if (slot) engine::Guarded(std::exchange(slot, nullptr));
}

std::shared_ptr<FixedCoroutine> FixedUpdateCoroutinesHandler::StartFixedCoroutine(engine::FixedRoutine body,
                                                                                  const engine::Mortal* owner) {
    auto routine = std::make_shared<FixedCoroutine>(std::move(body), owner);
    routine->Itterate(0);
    if (!IsNewFrame) routine->Itterate(Clock::Step);  // its turn in this step, which has already passed
    _fixedCoroutines.push_back(routine);
    return routine;
}

void FixedUpdateCoroutinesHandler::StopFixedCoroutine(const std::shared_ptr<FixedCoroutine>& routine) {
    if (!routine) throw engine::Exception("There is no fixed-step routine to stop.");
    routine->Stop();
}

void FixedUpdateCoroutinesHandler::StopFixedCoroutineNullCheck(std::shared_ptr<FixedCoroutine>& routine) {
    if (routine) std::exchange(routine, nullptr)->Stop();
}

void FixedUpdateCoroutinesHandler::OnEnable() {
    WhileEnabled += Engine::At(Phase::Session).Connect([this] { IsNewFrame = true; }, /*order*/ -1);
    WhileEnabled += Engine::At(Phase::FixedRoutines).Connect(this, &FixedUpdateCoroutinesHandler::RunPass);
}

void FixedUpdateCoroutinesHandler::OnDestroy() {
    for (const auto& routine : _fixedCoroutines) routine->Stop();
    RemoveFinished();
}

void FixedUpdateCoroutinesHandler::RunPass() {
    for (Slot* slot : {&ServeToExecute, &CourtTouchEventToExecute, &ServeGameActionToExecutes,
                       &InteruptTransitionActionToExecute, &ActivatePowerShotActionToExecute, &ServeTossAction}) {
        InvokeActionAndSetToNull(*slot);
    }
    IsNewFrame = false;

    const std::size_t count = _fixedCoroutines.size();
    for (std::size_t i = 0; i < count; ++i) _fixedCoroutines[i]->Itterate(Clock::Step);
    RemoveFinished();
}

void FixedUpdateCoroutinesHandler::RemoveFinished() {
    // Frees the routines' memory now, even if somebody still holds them. The loop uses an index, because the
    // destructors may start new routines.
    for (std::size_t i = 0; i < _fixedCoroutines.size(); ++i) {
        if (_fixedCoroutines[i]->IsFinishExecution()) _fixedCoroutines[i]->_body.Drop();
    }
    std::erase_if(_fixedCoroutines, [](const auto& routine) { return routine->IsFinishExecution(); });
}
