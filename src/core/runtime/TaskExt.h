#pragma once

#include "engine/tasks/Task.h"

namespace Utilities::TaskExt {

using engine::TimeoutAfter;

/// Calls `continuation(task)` on the main thread when the task has ended, however it ends. The returned task completes
/// after that call.
template <class T, class F> engine::Task<> ContinueOnMainThread(const engine::Task<T>& task, F continuation) {
    return task.ThenOnMain(std::move(continuation));
}

/// Ends `proxy` in the same way as the completed task `source`.
template <class T> void MarshalTaskResult(const engine::Task<T>& source, const engine::TaskSource<T>& proxy) {
    proxy.SetFrom(source);
}

}  // namespace Utilities::TaskExt
