#pragma once

#include "backend/tasks/AbstractNetworkTask.h"

namespace Networking {

/// A task that other code completes: for an answer that is known at once, or one that comes from a window.
template <class T = void> class ManualTask : public AbstractNetworkTask<T> {
public:
    using AbstractNetworkTask<T>::SetCompleted;
    using TaskCompletion::SetCanceled;
    using TaskCompletion::SetStatus;
};

inline NetworkTaskPtr<> CompletedTask() {
    const auto task = std::make_shared<ManualTask<>>();
    task->SetCompleted();
    return task;
}

template <class T> NetworkTaskPtr<T> CompletedTask(T result) {
    const auto task = std::make_shared<ManualTask<T>>();
    task->SetCompleted(std::move(result));
    return task;
}

template <class T = void> NetworkTaskPtr<T> FailedTask(ErrorCode code, std::string_view message = {}) {
    const auto task = std::make_shared<ManualTask<T>>();
    task->SetStatus(code, message);
    return task;
}

/// Always fails. It stands for a feature that this platform does not offer.
template <class T = void> class NotImplementedTask : public AbstractNetworkTask<T> {
    void Start() override { this->SetStatus(ErrorCode::NotImplemented, "Feature is not implemented"); }
};

}  // namespace Networking
