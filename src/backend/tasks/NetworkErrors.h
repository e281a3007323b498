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

/// Thrown when a reply cannot be used. If a task's handler throws it, the task fails with this code.
class RequestException : public engine::Exception {
public:
    RequestException(Networking::ErrorCode code, std::string_view message)
        : Exception(std::string(message)), ErrorCode(code), ErrorMessage(message) {}

    Networking::ErrorCode ErrorCode;
    std::string ErrorMessage;
};

/// The failure of the backend's awaitable operations. Their engine::Task fails with an ErrorCode as its Code.
class BackendException : public engine::TaskException {
public:
    BackendException(Networking::ErrorCode code, std::string message);
    BackendException(Networking::ErrorCode code, engine::TaskFailure cause);

    /// Reads the failure of such a task. A failure without a code gets UnknownError.
    explicit BackendException(const engine::TaskFailure& failure);

    Networking::ErrorCode ErrorCode;
    std::string ErrorMessage;
};

/// Whether the request may have been lost on its way, so that another try can help.
inline bool IsOutOfReach(ErrorCode code) {
    return code == ErrorCode::ConnectionError || code == ErrorCode::TimeOut;
}

/// The code for a failure of the Parse client. If a time-out is among the causes, it is TimeOut; otherwise the first
/// failure that the client itself reported decides.
ErrorCode GetErrorCode(const engine::TaskFailure& failure);

/// The message of the first cause, or the failure's own message if it has no causes.
std::string GetInnerMessage(const engine::TaskFailure& failure);

}  // namespace Networking
