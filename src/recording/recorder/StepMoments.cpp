#include "recording/recorder/StepMoments.h"

#include "core/runtime/FixedUpdateCoroutinesHandler.h"
#include "core/session/Grid.h"
#include "engine/scene/Engine.h"
#include "match/input/commander/PlayerInputCharacterCommander.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "recording/replay/ActionReplayExecutionController.h"

StepMoments::StepMoments(std::function<void(StepMoment)> onReached) : _onReached(std::move(onReached)) {
    using enum StepMoment;
    using engine::Engine;
    using engine::Phase;
    constexpr int First = -100, Last = 100;

    _subscriptions += Engine::At(Phase::Session).Connect([this] { Reach(BeforeStep, Routines); }, First);
    _subscriptions += Engine::At(Phase::Session).Connect([this] { Reach(Handover, Routines); }, Last);
    _subscriptions += Engine::At(Phase::FixedRoutines).Connect([this] { Reach(Routines, Middle); }, Last);
    _subscriptions +=
        ActionReplayExecutionController::MiddleFixedUpdate.Connect([this] { Reach(Middle, Middle); }, Last);

    // A serve is struck before the middle of the step, a return after it.
    const auto onStrike = [this](const HitBallEventArgs& hit) {
        if (_current == Middle && !hit.IsServeHit) _current = AfterStrikes;
    };
    _subscriptions += CharacterGameBehaviour::HitBall_E.Connect(onStrike, First);

    // A held swipe is let go after the reach test, so its ball is struck a step later.
    _subscriptions += PlayerInputCharacterCommander::HeldSwipeTaken_E.Connect([this] { _current = AfterStrikes; });
}

StepMoment StepMoments::Current() const {
    return Grid::FixedUpdateCoroutinesHandler->IsNewFrame ? StepMoment::Handover : _current;
}

void StepMoments::Reach(StepMoment moment, StepMoment next) {
    engine::Guarded([&] { _onReached(moment); });
    _current = next;
}
