#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <type_traits>
#include <variant>
#include <vector>

#include "engine/base/Exception.h"
#include "engine/tasks/MainQueue.h"
#include "engine/tasks/Workers.h"

namespace engine {

/// Why a task failed. It crosses threads and components as a value.
struct TaskFailure {
    enum class Kinds { Error, TimeOut, Connection, Server };

    Kinds Kind = Kinds::Error;
    std::int32_t Code = 0;  // its meaning is the producer's
    std::string Message;
    std::vector<TaskFailure> Causes;

    /// The failure that the exception being handled stands for. Only for use inside a catch block.
    static TaskFailure OfCurrentException();
};

/// A failure as an exception: thrown by Task::Result, and by a job that wants to fail its task with a kind and a code.
class TaskException : public Exception {
public:
    explicit TaskException(TaskFailure failure) : Exception(failure.Message), Failure(std::move(failure)) {}

    TaskFailure Failure;
};

namespace detail {

class TaskState {
public:
    enum class Outcome { None, Succeeded, Faulted, Canceled };

    Outcome Ended() const { return _outcome.load(std::memory_order_acquire); }

    /// The first call counts: it runs `store`, publishes the outcome and runs the continuations.
    bool Complete(Outcome outcome, const std::function<void()>& store);
    void WhenCompleted(std::function<void()> continuation);
    void ThrowUnlessSucceeded() const;

    TaskFailure Failure;

private:
    std::mutex _mutex;
    std::atomic<Outcome> _outcome = Outcome::None;
    std::vector<std::function<void()>> _continuations;
};

template <class T> using TaskValue = std::conditional_t<std::is_void_v<T>, std::monostate, T>;

template <class T> struct TaskStateOf : TaskState { std::optional<TaskValue<T>> Value; };

}  // namespace detail

template <class T> class TaskSource;

/// Work that ends once: with a result, a failure or cancelled. Copies share it, any thread may ask, and a routine can
/// wait for it.
template <class T = void> class Task {
public:
    static Task FromResult(detail::TaskValue<T> value = {});
    static Task FromFailure(TaskFailure failure);

    bool IsCompleted() const { return _state->Ended() != Outcome::None; }
    bool HasSucceeded() const { return _state->Ended() == Outcome::Succeeded; }
    bool IsFaulted() const { return _state->Ended() == Outcome::Faulted; }
    bool IsCanceled() const { return _state->Ended() == Outcome::Canceled; }

    /// Never waits: throws TaskException unless the task has succeeded.
    const detail::TaskValue<T>& Result() const {
        _state->ThrowUnlessSucceeded();
        return *_state->Value;
    }

    /// Why the task failed. To be read only if IsFaulted.
    const TaskFailure& Failure() const { return _state->Failure; }

    /// Calls `continuation(task)` however the task ends: on the thread that completes it, or at once if it has ended.
    /// The new task has the continuation's result. What it throws is logged, and fails the new task.
    template <class F> auto Then(F continuation) const;

    /// Calls `continuation(task)` on the main thread. The new task completes when the call is handed over, not when it
    /// has run.
    template <class F> Task<> ThenOnMain(F continuation) const {
        return Then([continuation = std::move(continuation)](const Task& task) {
            MainQueue::BeginInvoke([continuation, task]() mutable { continuation(task); });
        });
    }

    bool operator==(const Task&) const = default;

private:
    using Outcome = detail::TaskState::Outcome;
    friend TaskSource<T>;

    explicit Task(std::shared_ptr<detail::TaskStateOf<T>> state) : _state(std::move(state)) {}

    std::shared_ptr<detail::TaskStateOf<T>> _state;
};

/// The side of a task that completes it. The first completion counts; each tells whether it was the first.
template <class T = void> class TaskSource {
public:
    Task<T> GetTask() const { return Task<T>(_state); }

    bool SetResult(detail::TaskValue<T> value = {}) const {
        return Complete(Outcome::Succeeded, [&] { _state->Value.emplace(std::move(value)); });
    }

    bool SetFailure(TaskFailure failure) const {
        return Complete(Outcome::Faulted, [&] { _state->Failure = std::move(failure); });
    }

    bool SetCanceled() const {
        return Complete(Outcome::Canceled, [] {});
    }

    /// Ends this task as `completed` has ended.
    bool SetFrom(const Task<T>& completed) const {
        if (completed.IsFaulted()) return SetFailure(completed.Failure());
        return completed.IsCanceled() ? SetCanceled() : SetResult(completed.Result());
    }

    /// Runs `work` now, and ends with what it returns or throws.
    template <class F> void Run(F&& work) const {
        try {
            if constexpr (std::is_void_v<T>) {
                work();
                SetResult();
            } else {
                SetResult(work());
            }
        } catch (...) {
            SetFailure(TaskFailure::OfCurrentException());
        }
    }

private:
    using Outcome = detail::TaskState::Outcome;

    bool Complete(Outcome outcome, const std::function<void()>& store) const {
        const auto state = _state;  // a continuation may destroy this source
        return state->Complete(outcome, store);
    }

    std::shared_ptr<detail::TaskStateOf<T>> _state = std::make_shared<detail::TaskStateOf<T>>();
};

template <class F> auto RunOnWorker(F work) {
    const TaskSource<std::invoke_result_t<F&>> source;
    Workers::Post([source, work = std::move(work)]() mutable { source.Run(work); });
    return source.GetTask();
}

inline constexpr std::int64_t NoTimeout = -1;

/// Ends as `task` does, or fails with a time-out if that comes first; `task` itself keeps running.
template <class T> Task<T> TimeoutAfter(const Task<T>& task, std::int64_t milliseconds) {
    if (task.IsCompleted() || milliseconds == NoTimeout) return task;

    const TaskSource<T> proxy;
    const auto timeOut = [proxy] {
        proxy.SetFailure({.Kind = TaskFailure::Kinds::TimeOut, .Message = "The operation has timed out."});
    };
    if (milliseconds <= 0) {
        timeOut();
    } else {
        task.Then([proxy, timer = Timer::After(milliseconds, timeOut)](const Task<T>& completed) {
            Timer::Cancel(timer);
            proxy.SetFrom(completed);
        });
    }
    return proxy.GetTask();
}

template <class T> Task<T> Task<T>::FromResult(detail::TaskValue<T> value) {
    const TaskSource<T> source;
    source.SetResult(std::move(value));
    return source.GetTask();
}

template <class T> Task<T> Task<T>::FromFailure(TaskFailure failure) {
    const TaskSource<T> source;
    source.SetFailure(std::move(failure));
    return source.GetTask();
}

template <class T> template <class F> auto Task<T>::Then(F continuation) const {
    const TaskSource<std::invoke_result_t<F&, const Task&>> next;

    // Held weakly, or a task that never ends would keep itself alive.
    _state->WhenCompleted([next, state = std::weak_ptr(_state), continuation = std::move(continuation)]() mutable {
        next.Run([&] {
            try {
                return continuation(Task(std::shared_ptr(state)));
            } catch (...) {
                LogCurrentException();
                throw;
            }
        });
    });
    return next.GetTask();
}

}  // namespace engine
