/*
 * Keeps the reply and the end state of one request. Receive stores the reply, Complete fixes the
 * outcome, and RunContinuation tells the waiting code. Complete does not run the continuation
 * itself, so whoever completes a task calls RunContinuation afterwards; TryCancel drops the
 * continuation instead.
 */
#include "backend/requests/IRequestTask.h"

#include "core/util/ConvertUtility.h"
#include "engine/base/ArgumentException.h"
#include "engine/base/Format.h"

namespace Networking {

ErrorCode IRequestTask<>::Outcome() const {
    // The task's own error goes first. Without one, Response() throws if the task has not
    // completed yet.
    if (_errorCode != ErrorCode::NoError) return _errorCode;
    return ConvertUtility::ResponseStatusToErrorCode(Response().Status);
}

const std::string& IRequestTask<>::OutcomeMessage() const {
    return _errorCode != ErrorCode::NoError ? _errorMessage : Response().ErrorMessage;
}

const ResponseMessage<>& IRequestTask<>::Response() const {
    RequireCompleted();
    return _envelope;
}

void IRequestTask<>::ContinueWith(std::function<void(IRequestTask&)> continuation) {
    if (!continuation) throw engine::ArgumentException("continuation", "A continuation is needed.");
    // The flag stays set after the continuation has run, so even then a second call throws.
    if (std::exchange(_hasContinuation, true)) throw engine::Exception("A request has only one continuation.");

    _continuation = std::move(continuation);
    if (_isCompleted) RunContinuation();
}

void IRequestTask<>::TryCancel() {
    if (_isCompleted) return;

    if (const auto abort = std::move(_abort)) abort();
    Complete(ErrorCode::Canceled);
    const auto dropped = std::exchange(_continuation, nullptr);  // this may hold the last reference to this task
}

std::string IRequestTask<>::DumpBugInfo() const {
    return engine::Format("Request:\n{0}\nResponse\n{1}\n", _request.SerializeToDictionary(), _rawResponse);
}

bool IRequestTask<>::Receive(engine::Json reply) {
    _rawResponse = std::move(reply);
    // A reply of another form is refused but stays in _rawResponse, so DumpBugInfo can show it.
    if (!_rawResponse.IsObject()) return false;

    // A status that cannot be read must not count as Ok.
    const bool isEnvelope = engine::ReadJson(_rawResponse["Status"], _envelope.Status) &&
                            engine::ReadJson(_rawResponse, _envelope) && ReadReply(_rawResponse);
    // Callers see a Duplicated reply as a plain success.
    if (_envelope.Status == ResponseStatus::Duplicated) _envelope.Status = ResponseStatus::Ok;
    return isEnvelope;
}

void IRequestTask<>::Complete(Networking::ErrorCode code, std::string_view message) {
    // The first completion wins: a reply that arrives after TryCancel leaves the code at Canceled.
    if (std::exchange(_isCompleted, true)) return;

    _errorCode = code;
    _errorMessage = message;
    _abort = nullptr;
    // A typed task copies _envelope into its own response here, so Receive has to come before
    // Complete.
    OnCompleted();
}

void IRequestTask<>::RunContinuation() {
    // The member is emptied before the call, so the continuation runs at most once, and the local
    // copy survives even if the call releases this task.
    if (const auto continuation = std::exchange(_continuation, nullptr)) continuation(*this);
}

void IRequestTask<>::RequireCompleted() const {
    if (!_isCompleted) throw engine::Exception("Response can not be accessed if task is not complete");
}

}  // namespace Networking
