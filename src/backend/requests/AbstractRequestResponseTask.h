#pragma once

#include "backend/requests/IRequestTask.h"
#include "backend/tasks/AbstractNetworkTask.h"

/// The base of tasks that send a single request and show nothing. Until the reply arrives, it counts as an operation of
/// the FileManager.
class AbstractRequestResponseTask : public Networking::AbstractNetworkTask<> {
protected:
    void StartRequest(Networking::RequestMessage message) { Run(Send(std::move(message))); }

    /// Completes the task with the result of the request. A refusal is a failure.
    virtual void OnResponse(Networking::IRequestTask<>& request);

private:
    engine::Routine Send(Networking::RequestMessage message);
};
