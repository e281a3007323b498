#pragma once

#include <deque>
#include <memory>
#include <optional>

#include "backend/requests/BaseParseRequestTask.h"
#include "backend/requests/IBackend.h"

namespace Networking {

/// Runs the requests one after another, in the order in which they were added, so that the server sees the changes to a
/// profile in the same order as the game makes them. A request that asks the player to try again holds up all others.
class RequestQueue {
public:
    explicit RequestQueue(engine::Component& backend) : _backend(backend) {}

    void Add(RequestTaskPtr<> task, RequestStrategy strategy);

    /// Called once a frame. Removes at most one completed request, and starts the next one.
    void Advance();

    /// Cancels every request.
    void Clear();

    RequestsQueueLock Lock() const { return _lock; }

    bool HasRunningRequest() const;
    const RequestMessage* LastRequest() const { return _lastRequest ? &*_lastRequest : nullptr; }
    /// The request that is running, or none.
    BaseParseRequestTask* ActiveRequest() const;

    ParseTransport Transport;

private:
    void StartHead();

    engine::Component& _backend;
    std::deque<std::shared_ptr<BaseParseRequestTask>> _requests;
    std::optional<RequestMessage> _lastRequest;
    const RequestsQueueLock _lock = std::make_shared<int>();  // every further owner is a lock that somebody holds
};

}  // namespace Networking
