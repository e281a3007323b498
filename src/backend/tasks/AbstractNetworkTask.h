#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>

#include "backend/tasks/INetworkTask.h"
#include "backend/tasks/NetworkErrors.h"
#include "core/types/ResponseStatus.h"
#include "engine/scene/Routine.h"

namespace Networking {

/// How a task ends, and what makes sure that it does end. Only the first completion counts.
class TaskCompletion : public std::enable_shared_from_this<TaskCompletion> {
public:
    virtual ~TaskCompletion() = default;

protected:
    void SetCompleted() { _isCompleted = true; }
    void SetStatus(ErrorCode code, std::string_view message = {});
    void SetStatus(ResponseStatus status, std::string_view message = {});
    void SetCanceled() { SetStatus(ErrorCode::Canceled); }
    /// Completes the task with a failure of the Parse client.
    void SetFaulted(const engine::TaskFailure& failure);

    /// Completes the task in the same way as a completed call of the Parse client.
    template <class R> void SetStatusFromTask(const engine::Task<R>& call) {
        if (call.IsFaulted()) {
            SetFaulted(call.Failure());
        } else {
            SetStatus(call.IsCanceled() ? ErrorCode::Canceled : ErrorCode::NoError);
        }
    }

    /// If another task or request has failed, fails in the same way and returns true. A refusal by the server counts as
    /// a failure: `if (FailedWith(*request)) co_return;`.
    template <class Other> bool FailedWith(const Other& other) {
        if (other.ErrorCode() != ErrorCode::NoError) {
            SetStatus(other.ErrorCode(), other.ErrorMessage());
            return true;
        }
        if constexpr (requires { other.Response().Status; }) {
            if (other.Response().Status != ResponseStatus::Ok) {
                SetStatus(other.Response().Status, other.Response().ErrorMessage);
                return true;
            }
        }
        return false;
    }

    /// Makes the task incomplete again, so that it can be restarted.
    void ResetStatus();

    /// Runs a member routine up to its first wait, and keeps the task alive until the routine ends. If the routine
    /// throws, the exception is reported and the task fails: with the code of a RequestException, with
    /// InvalidResponseFormat for bad JSON, otherwise with UnknownError. So nobody waits for ever.
    engine::Handle Run(engine::Routine routine);

    /// Protects a callback in the same way: `request->ContinueWith(Handler(&HireCoachTask::OnResponse));`.
    template <class Self, class... Args> std::function<void(Args...)> Handler(void (Self::*method)(Args...)) {
        return Handler([self = static_cast<Self*>(this), method](Args... args) { (self->*method)(args...); });
    }

    template <class F> auto Handler(F callback) {
        return [self = shared_from_this(), callback = std::move(callback)](auto&&... args) {
            try {
                callback(args...);
            } catch (...) {
                self->FailWithCurrentException();
            }
        };
    }

private:
    template <class Interface> friend class NetworkTaskOver;

    static engine::Routine Watch(std::shared_ptr<TaskCompletion> task, engine::Routine routine);
    void FailWithCurrentException();

    bool _isCompleted = false;
    ErrorCode _errorCode = ErrorCode::NoError;
    std::string _errorMessage;
};

/// Implements the task interface with the help of TaskCompletion.
template <class Interface> class NetworkTaskOver : public Interface, public TaskCompletion {
public:
    bool IsCompleted() const final { return _isCompleted; }
    bool IsFaulted() const final { return _errorCode != ErrorCode::NoError && !IsCanceled(); }
    bool IsCanceled() const final { return _errorCode == ErrorCode::Canceled; }
    Networking::ErrorCode ErrorCode() const final { return _errorCode; }
    const std::string& ErrorMessage() const final { return _errorMessage; }

    bool CanRestart() const override { return false; }
    bool Cancel() override { return false; }
    void Restart() override { throw engine::Exception("This task cannot be restarted"); }

protected:
    /// Called by StartTask. If it throws, the task fails, as with Handler.
    virtual void Start() {}

private:
    template <class Task, class... Args> friend std::shared_ptr<Task> StartTask(Args&&... args);

    void StartGuarded() {
        Handler([this] { Start(); })();
    }
};

/// The base of nearly all tasks. One is made by StartTask, and reads from top to bottom:
///
///     void HireCoachTask::Start() { Run(Hire()); }
///
///     engine::Routine HireCoachTask::Hire() {
///         const auto request = Grid::Backend->SendRequest(HireCoachRequest(_coachId));
///         co_await request;
///         if (FailedWith(*request)) co_return;
///         ...
///         SetCompleted();
///     }
template <class T = void> class AbstractNetworkTask : public NetworkTaskOver<INetworkTask<T>> {
public:
    const T& Result() const final { return _result; }

protected:
    using TaskCompletion::SetCompleted;
    void SetCompleted(T result) {
        SetResult(std::move(result));
        SetCompleted();
    }

    /// Sets the result without completing the task. For a task that has a result although it fails.
    void SetResult(T result) {
        if (!this->IsCompleted()) _result = std::move(result);
    }

private:
    T _result{};
};

template <> class AbstractNetworkTask<void> : public NetworkTaskOver<INetworkTask<>> {};

/// Makes a task and starts it.
template <class Task, class... Args> std::shared_ptr<Task> StartTask(Args&&... args) {
    auto task = std::make_shared<Task>(std::forward<Args>(args)...);
    task->StartGuarded();
    return task;
}

}  // namespace Networking
