#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <stop_token>

#include "backend/requests/IRequestTask.h"
#include "engine/scene/Component.h"

namespace Networking {

/// The failure of a strict request, for the server error window.
struct ErrorMessage {
    Networking::ErrorCode ErrorCode;
    std::string Message;
    RequestMessage Request;
};

/// What requests tell the backend to which they belong.
struct ParseTransport {
    std::optional<ErrorMessage> LastError;  // a newer error replaces one that nobody has read yet

    std::optional<ErrorMessage> ConsumeError() { return std::exchange(LastError, std::nullopt); }
};

/// Sends one request to the server: makes two attempts, then asks the player whether to try again, and reads the reply.
/// The queue owns it; the sender sees only the IRequestTask that it completes.
class BaseParseRequestTask : public std::enable_shared_from_this<BaseParseRequestTask> {
public:
    static constexpr std::int32_t AttemptLimit = 2;

    // In milliseconds, for the first attempt, the second, and all later ones.
    static constexpr std::int64_t DefaultShortTimeout = 10'000, DefaultMedTimeout = 20'000, DefaultLongTimeout = 30'000;
    static inline std::int64_t ShortTimeout = DefaultShortTimeout, MedTimeout = DefaultMedTimeout,
                               LongTimeout = DefaultLongTimeout;

    BaseParseRequestTask(ParseTransport& transport, RequestTaskPtr<> task, RequestStrategy strategy);

    IRequestTask<>& Task() const { return *_task; }
    bool IsStarted() const { return _isStarted; }

    /// `backend` owns the transport.
    void Start(engine::Component& backend);

    /// For developers: fails the request on purpose.
    void OnManualFailed();

private:
    using Call = engine::Task<engine::Json>;

    static engine::Routine Run(std::shared_ptr<BaseParseRequestTask> self);
    engine::Routine CallWithAttempts();
    engine::Routine AskToRetry(ErrorCode code, std::string message);

    void OnResponseReceived(engine::Json reply);
    void ReportLatency(std::int64_t loggedMilliseconds) const;
    void Fail(ErrorCode code, const std::string& message);
    void Abort();

    ParseTransport& _transport;
    const RequestTaskPtr<> _task;
    const RequestStrategy _strategy;
    const engine::Json _arguments;  // the same at every attempt, so that the server recognises a repeated request

    std::int64_t _timeout = ShortTimeout;
    std::int64_t _elapsedMilliseconds = 0;  // how long the last attempt took
    std::optional<Call> _call;
    std::stop_source _cancellation;
    engine::Handle _routine;
    bool _isStarted = false;
};

}  // namespace Networking
