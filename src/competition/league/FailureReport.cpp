#include "competition/league/FailureReport.h"

#include "engine/base/Exception.h"
#include "engine/base/Format.h"

std::string FailureReport::StackOf(const std::exception& exception) {
    const auto* own = dynamic_cast<const engine::Exception*>(&exception);
    return own ? own->Stack().Text() : "";
}

std::string FailureReport::OfClanReply(const std::exception& exception, const Networking::IRequestTask<>& request) {
    return engine::Format("{0}\nResponse:\n{1}\nStack trace:\n{2}", exception.what(), request.RawResponse(),
                          StackOf(exception));
}

std::string FailureReport::OfLeagueReply(const std::exception& exception, const Networking::IRequestTask<>& request) {
    return engine::Format("{0}\nResponse:{1}\n:Stack trace:\n{2}\n", exception.what(), request.RawResponse(),
                          StackOf(exception));
}
