#include "core/runtime/MainThreadDispatcher.h"

#include <atomic>

#include "engine/base/Statics.h"

namespace {

std::atomic<bool> isInitialized = false;
const engine::StaticReset uninitialize{[] { isInitialized = false; }};

}  // namespace

void MainThreadDispatcher::Initialize() {
    isInitialized = true;
}

bool MainThreadDispatcher::IsInitialized() {
    return isInitialized;
}

void MainThreadDispatcher::BeginInvoke(std::function<void()> action) {
    if (!action) throw engine::Exception("The argument 'action' is null");
    if (!isInitialized) throw engine::Exception("Dispatcher not instantiated");
    engine::MainQueue::BeginInvoke(std::move(action));
}
