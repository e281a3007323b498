#pragma once

#include "backend/requests/IRequestTask.h"
#include "backend/tasks/AbstractNetworkTask.h"

/// A task that is one silent request. It counts as an operation of the FileManager until the reply is there.
class AbstractRequestResponseTask : public Networking::AbstractNetworkTask<> {
protected:
    void StartRequest(Networking::RequestMessage message) { Run(Send(std::move(message))); }

    /// Completes the task as the request has ended; a refusal is a failure.
    virtual void OnResponse(Networking::IRequestTask<>& request);

private:
    engine::Routine Send(Networking::RequestMessage message);
};
