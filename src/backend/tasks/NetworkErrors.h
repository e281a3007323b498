#pragma once

#include <string>
#include <string_view>

#include "core/types/ErrorCode.h"
#include "engine/base/Exception.h"
#include "engine/tasks/Task.h"

namespace Networking {

namespace ErrorString {
inline constexpr std::string_view FBPlatformNotSupported = "Facebook SDK is not supported on this platform";
inline constexpr std::string_view LoadKnowledgeFailed = "Agent plugin cannot load knowledge";
inline constexpr std::string_view ResponseIsNull = "Response is null";
inline constexpr std::string_view ResponseDataIsNull = "Response data is null";
}  // namespace ErrorString

/// A reply that cannot be used. Thrown inside a task's handler, it completes the task with its code.
class RequestException : public engine::Exception {
public:
    RequestException(Networking::ErrorCode code, std::string_view message)
        : Exception(std::string(message)), ErrorCode(code), ErrorMessage(message) {}

    Networking::ErrorCode ErrorCode;
    std::string ErrorMessage;
};

/// How the backend's awaitable operations fail: the failure of their engine::Task has an ErrorCode as its Code.
class BackendException : public engine::TaskException {
public:
    BackendException(Networking::ErrorCode code, std::string message);
    BackendException(Networking::ErrorCode code, engine::TaskFailure cause);

    /// Reads the failure of such a task. One that does not come from the backend has the code UnknownError.
    explicit BackendException(const engine::TaskFailure& failure);

    Networking::ErrorCode ErrorCode;
    std::string ErrorMessage;
};

/// Whether the request may have failed on its way: another try can help.
inline bool IsOutOfReach(ErrorCode code) {
    return code == ErrorCode::ConnectionError || code == ErrorCode::TimeOut;
}

/// The code for a failure of the Parse client. A time-out among its causes wins; else the client's first own failure.
ErrorCode GetErrorCode(const engine::TaskFailure& failure);

/// The message of the failure's first cause, or its own if it is the cause itself.
std::string GetInnerMessage(const engine::TaskFailure& failure);

}  // namespace Networking
