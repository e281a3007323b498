#include "engine/tasks/Task.h"

namespace engine {

TaskFailure TaskFailure::OfCurrentException() {
    try {
        throw;
    } catch (const TaskException& exception) {
        return exception.Failure;
    } catch (const std::exception& exception) {
        return {.Message = exception.what()};
    } catch (...) {
        return {.Message = "Unknown exception"};
    }
}

bool detail::TaskState::Complete(Outcome outcome, const std::function<void()>& store) {
    std::vector<std::function<void()>> continuations;
    {
        const std::lock_guard lock(_mutex);
        if (Ended() != Outcome::None) return false;

        store();
        _outcome.store(outcome, std::memory_order_release);
        continuations.swap(_continuations);
    }
    for (const auto& continuation : continuations) Guarded(continuation);
    return true;
}

void detail::TaskState::WhenCompleted(std::function<void()> continuation) {
    {
        const std::lock_guard lock(_mutex);
        if (Ended() == Outcome::None) return _continuations.push_back(std::move(continuation));
    }
    Guarded(continuation);
}

void detail::TaskState::ThrowUnlessSucceeded() const {
    switch (Ended()) {
        case Outcome::Succeeded: return;
        case Outcome::Faulted: throw TaskException(Failure);
        case Outcome::Canceled: throw TaskException({.Message = "The task was cancelled."});
        case Outcome::None: throw TaskException({.Message = "The task has not completed."});
    }
}

}  // namespace engine
