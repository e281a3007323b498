/*
 * Sends requests strictly one at a time. The running request stays at the front of the deque until
 * Advance finds it completed and removes it, and StartHead then starts its successor unless
 * somebody holds a lock.
 */
#include "backend/requests/RequestQueue.h"

namespace Networking {

void RequestQueue::Add(RequestTaskPtr<> task, RequestStrategy strategy) {
    _lastRequest = task->Request();
    _requests.push_back(std::make_shared<BaseParseRequestTask>(Transport, std::move(task), strategy));
    if (_requests.size() == 1) StartHead();
}

void RequestQueue::Advance() {
    // A request cancelled while it waits is dropped from any position, so it never reaches
    // StartHead.
    std::erase_if(_requests,
                  [](const auto& request) { return !request->IsStarted() && request->Task().IsCompleted(); });
    if (!_requests.empty() && _requests.front()->Task().IsCompleted()) _requests.pop_front();
    StartHead();
}

void RequestQueue::Clear() {
    _lastRequest.reset();
    // The deque is emptied first, so a request added during a TryCancel joins the new queue and
    // does not disturb this loop.
    for (const auto& request : std::exchange(_requests, {})) request->Task().TryCancel();
}

bool RequestQueue::HasRunningRequest() const {
    return _requests.size() > 1 || ActiveRequest();
}

BaseParseRequestTask* RequestQueue::ActiveRequest() const {
    if (_requests.empty()) return nullptr;

    BaseParseRequestTask& head = *_requests.front();
    return head.IsStarted() && !head.Task().IsCompleted() ? &head : nullptr;
}

void RequestQueue::StartHead() {
    // The queue itself is one owner, so a count of 2 means one lock is held. A lock does not stop
    // a request that has already started.
    const bool isHeld = _lock.use_count() > 1;
    if (isHeld || _requests.empty()) return;

    if (const auto head = _requests.front(); !head->IsStarted()) head->Start(_backend);
}

}  // namespace Networking
