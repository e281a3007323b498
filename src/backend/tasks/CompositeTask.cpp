/*
 * Waits for its tasks in list order, so a failure further back shows only once the earlier ones
 * have ended.
 */
#include "backend/tasks/CompositeTask.h"

namespace Networking::Tasks {

bool CompositeTask::Cancel() {
    for (const NetworkTaskPtr<>& task : _tasks) task->Cancel();
    // Counts as cancelled even if one of the tasks refuses to stop.
    SetCanceled();
    return true;
}

engine::Routine CompositeTask::WaitForAll() {
    for (const NetworkTaskPtr<>& task : _tasks) {
        co_await task;
        if (FailedWith(*task)) co_return;
    }
    SetCompleted();
}

}  // namespace Networking::Tasks
