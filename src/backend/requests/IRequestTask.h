#pragma once

#include <functional>
#include <memory>
#include <string>

#include "backend/messages/RequestMessage.h"
#include "backend/messages/ResponseMessage.h"
#include "backend/tasks/NetworkErrors.h"
#include "core/types/ErrorCode.h"

namespace Networking {

/// What the player sees of a request that fails.
enum class RequestStrategy {
    Strict,       // is asked to try again until it gets through; any other failure opens the server error window
    AllowCancel,  // is asked to try again, and may give up
    Silent,       // nothing
    Persistent,   // as Strict, but is also asked to try again when the server has failed, and may then give up
};

template <class T = void> class IRequestTask;

/// One request, from the queue to its reply. A routine waits for it with `co_await request;`. Main thread only.
///
/// A server that refuses has still answered: but for three statuses the ErrorCode is NoError, and the refusal stands in
/// `Response().Status`. A network task asks for both with FailedWith.
template <> class IRequestTask<void> {
public:
    explicit IRequestTask(RequestMessage request) : _request(std::move(request)) {}
    IRequestTask(const IRequestTask&) = delete;
    virtual ~IRequestTask() = default;

    bool IsCompleted() const { return _isCompleted; }
    bool IsCanceled() const { return _errorCode == ErrorCode::Canceled; }
    bool IsFaulted() const { return _errorCode != ErrorCode::NoError && !IsCanceled(); }
    Networking::ErrorCode ErrorCode() const { return _errorCode; }
    const std::string& ErrorMessage() const { return _errorMessage; }

    /// The ErrorCode, or else the code of the server's refusal; and the message that goes with it.
    Networking::ErrorCode Outcome() const;
    const std::string& OutcomeMessage() const;

    const RequestMessage& Request() const { return _request; }
    /// Throws until the task has completed. Empty after a failure.
    const ResponseMessage<>& Response() const;
    const engine::Json& RawResponse() const { return _rawResponse; }

    /// At most one. It runs at once when the task has completed, and never after TryCancel.
    void ContinueWith(std::function<void(IRequestTask&)> continuation);

    /// Completes the task as cancelled. One that is still queued is never sent; one under way may have arrived.
    virtual void TryCancel();

    /// Request and reply, for a bug report.
    std::string DumpBugInfo() const;

protected:
    friend class BaseParseRequestTask;

    /// Keeps a reply, and tells whether it is an envelope.
    bool Receive(engine::Json reply);
    void Complete(Networking::ErrorCode code, std::string_view message = {});
    void RunContinuation();
    void RequireCompleted() const;

    ResponseMessage<> _envelope;

private:
    virtual bool ReadReply(const engine::Json&) { return true; }
    virtual void OnCompleted() {}

    RequestMessage _request;
    engine::Json _rawResponse;
    std::function<void(IRequestTask&)> _continuation;
    std::function<void()> _abort;
    Networking::ErrorCode _errorCode = ErrorCode::NoError;
    std::string _errorMessage;
    bool _isCompleted = false, _hasContinuation = false;
};

/// A request whose reply carries a T.
template <class T> class IRequestTask : public IRequestTask<> {
public:
    using IRequestTask<>::IRequestTask;

    const ResponseMessage<T>& Response() const {
        RequireCompleted();
        return _response;
    }

    /// The reply's record, which its owner may change or move. Throws a RequestException when the reply has none.
    T& Data() {
        if (!Response().Data) throw RequestException(ErrorCode::InvalidResponseFormat, ErrorString::ResponseDataIsNull);
        return *_response.Data;
    }

    void ContinueWith(std::function<void(IRequestTask&)> callback) {
        IRequestTask<>::ContinueWith([this, callback = std::move(callback)](IRequestTask<>&) { callback(*this); });
    }

private:
    bool ReadReply(const engine::Json& reply) override { return engine::ReadJson(reply["Data"], _response.Data); }
    void OnCompleted() override { static_cast<ResponseMessage<>&>(_response) = _envelope; }

    ResponseMessage<T> _response;
};

template <class T = void> using RequestTaskPtr = std::shared_ptr<IRequestTask<T>>;

}  // namespace Networking
