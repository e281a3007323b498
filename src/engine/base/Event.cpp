#include "engine/base/Event.h"

#include <algorithm>
#include <mutex>

#include "engine/base/Statics.h"

namespace engine::detail {
namespace {

std::mutex listsMutex;  // never held while a listener runs, so one serves all events
const StaticReset dropAllListeners{[] { ++Listener::CurrentEpoch; }};

}  // namespace

Listener::Listener() : Epoch(CurrentEpoch) {}

void ListenerList::Add(std::shared_ptr<Listener> listener) {
    auto next = std::make_shared<List>();
    // Outlives the lock: what a dropped listener has captured may use events as it ends.
    std::shared_ptr<const List> replaced;

    const std::lock_guard lock(listsMutex);
    if (_listeners) std::ranges::copy_if(*_listeners, std::back_inserter(*next), &Listener::IsListening);
    const auto place = std::ranges::upper_bound(*next, listener->Order, {}, &Listener::Order);
    next->insert(place, std::move(listener));
    replaced = std::exchange(_listeners, std::move(next));
    _hasChanged = true;
}

std::shared_ptr<Listener> ListenerList::Find(const std::string& identity) const {
    const std::lock_guard lock(listsMutex);
    if (!_listeners) return nullptr;
    const auto found = std::ranges::find_if(
        *_listeners, [&](const auto& listener) { return listener->Identity == identity && listener->IsListening(); });
    return found == _listeners->end() ? nullptr : *found;
}

bool ListenerList::IsAnybodyListening() const {
    const std::lock_guard lock(listsMutex);
    return _listeners && std::ranges::any_of(*_listeners, &Listener::IsListening);
}

void ListenerList::TakeAnew() const {
    std::unique_lock lock(listsMutex);
    _hasChanged = false;
    const Snapshot next(_listeners);
    lock.unlock();  // before the old list ends, as in Add
    _taken = next;
}

}  // namespace engine::detail
