#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "engine/scene/Component.h"

/// The middle of the physics step: after the fixed-step routines, before any component. Plans, serves, the agents'
/// decisions and replayed commands all take effect here, so a match and its replay apply them at the same moment.
/// Grid::ActionReplayExecutionController.
class ActionReplayExecutionController : public engine::Component {
public:
    /// Actions in the order in which they will run. One that is added while they run is run in the same pass.
    class Queue {
    public:
        using Ticket = std::int64_t;

        Ticket Add(std::function<void()> action);

        /// Nothing happens when the action has run already.
        void Remove(Ticket ticket);

    private:
        friend ActionReplayExecutionController;

        std::vector<std::function<void()>> _actions;
        Ticket _firstTicket = 1;
    };

    /// Raised in every step, when the queued actions have run.
    static inline engine::Event<> MiddleFixedUpdate;

    Queue ActionsToExecute;

protected:
    void OnEnable() override;

private:
    void RunActions();
};
