#pragma once

#include "engine/tasks/Task.h"

namespace Utilities::TaskExt {

using engine::TimeoutAfter;

/// Calls `continuation(task)` on the main thread, however the task ends. The result is the task of the hand-over.
template <class T, class F> engine::Task<> ContinueOnMainThread(const engine::Task<T>& task, F continuation) {
    return task.ThenOnMain(std::move(continuation));
}

/// Lets `proxy` end as the completed `source` has ended.
template <class T> void MarshalTaskResult(const engine::Task<T>& source, const engine::TaskSource<T>& proxy) {
    proxy.SetFrom(source);
}

}  // namespace Utilities::TaskExt
