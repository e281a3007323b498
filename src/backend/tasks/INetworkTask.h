#pragma once

#include <memory>
#include <string>

#include "core/types/ErrorCode.h"

namespace Networking {

template <class T = void> class INetworkTask;

/// Something that waits for the network and then succeeds, fails or is cancelled. A routine waits for it with
/// `co_await task;`. It keeps itself alive while it runs, so nobody has to hold it. For the main thread only.
template <> class INetworkTask<void> {
public:
    virtual ~INetworkTask() = default;

    virtual bool IsCompleted() const = 0;
    virtual bool IsFaulted() const = 0;
    virtual bool IsCanceled() const = 0;
    virtual bool CanRestart() const = 0;

    /// NoError unless the task has failed or was cancelled.
    virtual Networking::ErrorCode ErrorCode() const = 0;
    /// For the log and for bug reports; may be empty.
    virtual const std::string& ErrorMessage() const = 0;

    /// Asks the task to stop. Returns whether it does.
    virtual bool Cancel() = 0;
    /// Throws if CanRestart() is false.
    virtual void Restart() = 0;

    bool HasSucceeded() const { return IsCompleted() && ErrorCode() == ErrorCode::NoError; }
};

template <class T> class INetworkTask : public INetworkTask<> {
public:
    /// Valid once the task has succeeded.
    virtual const T& Result() const = 0;
};

template <class T = void> using NetworkTaskPtr = std::shared_ptr<INetworkTask<T>>;

}  // namespace Networking
