#include "engine/tasks/MainQueue.h"

#include <iterator>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "engine/base/Exception.h"
#include "engine/base/Statics.h"

namespace engine {
namespace {

using Actions = std::vector<std::function<void()>>;

const std::thread::id mainThread = std::this_thread::get_id();
std::mutex queueMutex;
Actions queue;

Actions TakeAll() {
    const std::lock_guard lock(queueMutex);
    return std::exchange(queue, {});
}

const StaticReset dropActions{[] { TakeAll(); }};

}  // namespace

void MainQueue::BeginInvoke(std::function<void()> action) {
    if (IsMainThread()) return action();
    Post(std::move(action));
}

void MainQueue::Post(std::function<void()> action) {
    const std::lock_guard lock(queueMutex);
    queue.push_back(std::move(action));
}

bool MainQueue::IsMainThread() {
    return std::this_thread::get_id() == mainThread;
}

void MainQueue::Drain() {
    // The batch runs unlocked: an action may wait for a worker that is about to post.
    Actions batch = TakeAll();
    for (auto action = batch.begin(); action != batch.end(); ++action) {
        if (Guarded(*action)) continue;

        const std::lock_guard lock(queueMutex);
        queue.insert(queue.begin(), std::make_move_iterator(action + 1), std::make_move_iterator(batch.end()));
        return;
    }
}

}  // namespace engine
