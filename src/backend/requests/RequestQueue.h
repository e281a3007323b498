#pragma once

#include <deque>
#include <memory>
#include <optional>

#include "backend/requests/BaseParseRequestTask.h"
#include "backend/requests/IBackend.h"

namespace Networking {

/// First in, first out, and only the head runs: the server sees the changes to a profile in the order of the client.
/// So a request that waits for the player at the retry prompt holds up all others.
class RequestQueue {
public:
    explicit RequestQueue(engine::Component& backend) : _backend(backend) {}

    void Add(RequestTaskPtr<> task, RequestStrategy strategy);

    /// Once a frame. At most one answered request leaves.
    void Advance();

    /// Cancels every request.
    void Clear();

    RequestsQueueLock Lock() const { return _lock; }

    bool HasRunningRequest() const;
    const RequestMessage* LastRequest() const { return _lastRequest ? &*_lastRequest : nullptr; }
    /// None while nothing runs.
    BaseParseRequestTask* ActiveRequest() const;

    ParseTransport Transport;

private:
    void StartHead();

    engine::Component& _backend;
    std::deque<std::shared_ptr<BaseParseRequestTask>> _requests;
    std::optional<RequestMessage> _lastRequest;
    const RequestsQueueLock _lock = std::make_shared<int>();  // every other owner is an open hold
};

}  // namespace Networking
