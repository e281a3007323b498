#pragma once

#include <functional>
#include <memory>
#include <string>

#include "backend/messages/RequestMessage.h"
#include "backend/messages/ResponseMessage.h"
#include "backend/tasks/NetworkErrors.h"
#include "core/types/ErrorCode.h"

namespace Networking {

/// What the player sees when a request fails.
enum class RequestStrategy {
    Strict,       // after a lost connection a question to try again, until it works; after any other failure an error
    AllowCancel,  // after a lost connection a question to try again or to give up
    Silent,       // nothing
    Persistent,   // as Strict, but also asks when the server has failed or a web page came; the player may then give up
};

template <class T = void> class IRequestTask;

/// One request, from the queue to its reply. A routine waits for it with `co_await request;`. For the main thread only.
///
/// A refusal by the server is still an answer: except for three statuses the ErrorCode is NoError, and
/// `Response().Status` tells about the refusal. A network task checks for both with FailedWith.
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

    /// The ErrorCode, or, if that is NoError, the code for the server's refusal; and the message that belongs to it.
    Networking::ErrorCode Outcome() const;
    const std::string& OutcomeMessage() const;

    const RequestMessage& Request() const { return _request; }
    /// Throws if the task has not completed yet. Empty if no reply came.
    const ResponseMessage<>& Response() const;
    const engine::Json& RawResponse() const { return _rawResponse; }

    /// Sets the function to run when the task has completed. There can be only one. If the task has completed already,
    /// it runs at once; after TryCancel it never runs.
    void ContinueWith(std::function<void(IRequestTask&)> continuation);

    /// Completes the task as cancelled. If the request is still queued, it is never sent; if it was sent, the server
    /// may have received it.
    virtual void TryCancel();

    /// The request and its reply as text, for a bug report.
    std::string DumpBugInfo() const;

protected:
    friend class BaseParseRequestTask;

    /// Stores a reply. Returns whether it has the form that all replies share.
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
