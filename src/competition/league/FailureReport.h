#pragma once

#include <exception>
#include <string>

#include "backend/requests/IRequestTask.h"

/// The texts of the bug reports about a reply that could not be applied.
namespace FailureReport {

/// Empty for an exception that does not come from our own code.
std::string StackOf(const std::exception& exception);

/// The message, the reply and the stack, in the form of the reports on clubs, and in that of the reports on leagues.
std::string OfClanReply(const std::exception& exception, const Networking::IRequestTask<>& request);
std::string OfLeagueReply(const std::exception& exception, const Networking::IRequestTask<>& request);

}  // namespace FailureReport
