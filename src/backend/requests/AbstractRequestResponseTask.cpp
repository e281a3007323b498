/*
 * Sends one silent request for a derived task, and lets OnResponse() turn the reply into the
 * task's result.
 */
#include "backend/requests/AbstractRequestResponseTask.h"

#include "backend/files/FileManager.h"
#include "backend/requests/IBackend.h"
#include "core/session/Grid.h"

void AbstractRequestResponseTask::OnResponse(Networking::IRequestTask<>& request) {
    if (!FailedWith(request)) SetCompleted();
}

engine::Routine AbstractRequestResponseTask::Send(Networking::RequestMessage message) {
    FileManager::ActiveOperation operation(*this);
    const auto request = Grid::Backend->SendRequest(std::move(message), Networking::RequestStrategy::Silent);
    co_await request;

    // Ended before OnResponse(), so the operation no longer counts when the task completes and
    // others react to it.
    operation.End();
    OnResponse(*request);
}
