#pragma once

#include "backend/requests/IRequestTask.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Routine.h"

namespace Networking {

/// Delays a successful reply, so that a search seems to take some time. A failure is passed on at once.
template <class T> class ManualDelayRequestTask : public IRequestTask<T> {
public:
    /// The task takes at least `expectedDuration` seconds of real time from now.
    static RequestTaskPtr<T> Start(RequestTaskPtr<T> inner, float expectedDuration) {
        const auto task = std::make_shared<ManualDelayRequestTask>(std::move(inner));
        engine::Runner::Start(Follow(task, engine::Time().Real() + expectedDuration));
        return task;
    }

    explicit ManualDelayRequestTask(RequestTaskPtr<T> inner)
        : IRequestTask<T>(inner->Request()), _inner(std::move(inner)) {}

    /// Also runs the continuation, which a plain request does not do when it is cancelled.
    void TryCancel() override {
        if (this->IsCompleted()) return;

        _inner->TryCancel();
        this->Complete(ErrorCode::Canceled);
        this->RunContinuation();
    }

private:
    static engine::Routine Follow(std::shared_ptr<ManualDelayRequestTask> task, double endTime) {
        const RequestTaskPtr<T> inner = task->_inner;
        co_await inner;
        if (inner->ErrorCode() == ErrorCode::NoError) co_await engine::RealSeconds{endTime - engine::Time().Real()};
        if (task->IsCompleted()) co_return;

        task->Receive(inner->RawResponse());
        task->Complete(inner->ErrorCode(), inner->ErrorMessage());
        task->RunContinuation();
    }

    const RequestTaskPtr<T> _inner;
};

}  // namespace Networking
