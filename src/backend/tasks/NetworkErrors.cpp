#include "backend/tasks/NetworkErrors.h"

#include <algorithm>
#include <vector>

#include "backend/parse/ParseClient.h"

using engine::TaskFailure;

namespace Networking {
namespace {

constexpr std::int32_t ParseTimeOut = 124;
/// The whole message with which a server refuses a game's application id or key.
constexpr std::string_view KeysRefused = "unauthorized";

void CollectCauses(const TaskFailure& failure, std::vector<const TaskFailure*>& causes) {
    if (failure.Causes.empty()) causes.push_back(&failure);
    for (const TaskFailure& cause : failure.Causes) CollectCauses(cause, causes);
}

bool IsOfParseClient(const TaskFailure* failure) {
    return failure->Kind == TaskFailure::Kinds::Connection || failure->Kind == TaskFailure::Kinds::Server;
}

ErrorCode FromParseCode(std::int32_t parseCode) {
    if (parseCode == ParseClient::NoConnection) return ErrorCode::ConnectionError;
    if (parseCode == ParseClient::NotTrusted) return ErrorCode::BadCertificate;
    if (parseCode == ParseClient::Moved) return ErrorCode::ServerMoved;
    if (parseCode == ParseTimeOut) return ErrorCode::TimeOut;

    const auto code = static_cast<ErrorCode>(parseCode);
    const bool isInParseRange = code >= ErrorCode::ConnectionFailed && code <= ErrorCode::ParseUnsupportedService;
    const bool isKnown = code == ErrorCode::InternalServerError || (isInParseRange && !engine::EnumName(code).empty());
    return isKnown ? code : ErrorCode::UnknownError;
}

}  // namespace

BackendException::BackendException(Networking::ErrorCode code, std::string message)
    : BackendException(TaskFailure{.Code = static_cast<std::int32_t>(code), .Message = std::move(message)}) {}

BackendException::BackendException(Networking::ErrorCode code, TaskFailure cause)
    : BackendException(TaskFailure{
          .Code = static_cast<std::int32_t>(code), .Message = "Failed with exception", .Causes = {std::move(cause)}}) {}

BackendException::BackendException(const TaskFailure& failure)
    : TaskException(failure),
      ErrorCode(failure.Code == 0 ? ErrorCode::UnknownError : static_cast<Networking::ErrorCode>(failure.Code)),
      ErrorMessage(failure.Message) {}

ErrorCode GetErrorCode(const TaskFailure& failure) {
    std::vector<const TaskFailure*> causes;
    CollectCauses(failure, causes);
    if (std::ranges::count(causes, TaskFailure::Kinds::TimeOut, &TaskFailure::Kind) > 0) return ErrorCode::TimeOut;

    const auto first = std::ranges::find_if(causes, IsOfParseClient);
    if (first == causes.end()) return ErrorCode::InternalServerError;
    return (*first)->Message == KeysRefused ? ErrorCode::UnknownGame : FromParseCode((*first)->Code);
}

std::string GetInnerMessage(const TaskFailure& failure) {
    if (!failure.Causes.empty()) return failure.Causes.front().Message;
    return failure.Message.empty() ? "Message is not available" : failure.Message;
}

}  // namespace Networking
