#include "engine/Event.h"

#include <algorithm>
#include <mutex>

#include "engine/Statics.h"

namespace engine::detail {
namespace {

std::mutex listsMutex;  // held only while a list is fetched or replaced, so one serves all events
const StaticReset dropAllListeners{[] { ++Listener::CurrentEpoch; }};

}  // namespace

Listener::Listener() : Epoch(CurrentEpoch) {}

void ListenerList::Add(std::shared_ptr<Listener> listener) {
    auto next = std::make_shared<std::vector<std::shared_ptr<Listener>>>();
    Snapshot replaced;  // outlives the lock: what a dropped listener has captured may use events as it ends

    const std::lock_guard lock(listsMutex);
    if (_listeners) std::ranges::copy_if(*_listeners, std::back_inserter(*next), &Listener::IsListening);
    const auto place = std::ranges::upper_bound(*next, listener->Order, {}, &Listener::Order);
    next->insert(place, std::move(listener));
    replaced = std::exchange(_listeners, std::move(next));
    _wasEverHeard = true;
}

std::shared_ptr<Listener> ListenerList::Find(const std::string& identity) const {
    const Snapshot listeners = Take();
    if (!listeners) return nullptr;
    const auto found = std::ranges::find_if(
        *listeners, [&](const auto& listener) { return listener->Identity == identity && listener->IsListening(); });
    return found == listeners->end() ? nullptr : *found;
}

bool ListenerList::IsAnybodyListening() const {
    const Snapshot listeners = Take();
    return listeners && std::ranges::any_of(*listeners, &Listener::IsListening);
}

ListenerList::Snapshot ListenerList::Take() const {
    if (!_wasEverHeard) return nullptr;
    const std::lock_guard lock(listsMutex);
    return _listeners;
}

}  // namespace engine::detail
