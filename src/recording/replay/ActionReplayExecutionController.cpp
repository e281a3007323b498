/*
 * Keeps a queue of actions that other code adds, runs them in a pass of the Actions phase, and
 * then raises the event that follows them.
 */
#include "recording/replay/ActionReplayExecutionController.h"

#include "engine/scene/Engine.h"

ActionReplayExecutionController::Queue::Ticket ActionReplayExecutionController::Queue::Add(
    std::function<void()> action) {
    _actions.push_back(std::move(action));
    return _firstTicket + std::ssize(_actions) - 1;
}

void ActionReplayExecutionController::Queue::Remove(Ticket ticket) {
    // Tickets count on across passes: after a first pass of three actions the next ticket is 4, at
    // index 0. Those below _firstTicket have had their turn.
    if (ticket >= _firstTicket && ticket < _firstTicket + std::ssize(_actions))
        _actions[ticket - _firstTicket] = nullptr;
}

void ActionReplayExecutionController::OnEnable() {
    WhileEnabled += engine::Engine::At(engine::Phase::Actions).Connect([this] { RunActions(); });
}

void ActionReplayExecutionController::RunActions() {
    auto& actions = ActionsToExecute._actions;
    for (std::size_t i = 0; i < actions.size(); ++i) {
        // Moved out first, since an action may add others and so move the vector's storage while
        // it runs.
        if (const auto action = std::exchange(actions[i], nullptr)) engine::Guarded(action);
    }
    ActionsToExecute._firstTicket += std::ssize(actions);
    actions.clear();

    MiddleFixedUpdate.Raise();
}
