#include "devtools/player/FaultWatch.h"

#include "core/diagnostics/BackendLog.h"
#include "devtools/player/ScriptFailure.h"
#include "engine/base/Log.h"

namespace {

/// Whether the fault is a message that the player has written to support. It is filed as a bug report too, and random
/// input can send one.
bool IsPlayersOwn(std::string_view fault) {
    return fault.find(" Support: ") != std::string_view::npos || fault.find(" DoNotLike: ") != std::string_view::npos;
}

}  // namespace

void FaultWatch::Listen() {
    _subscriptions.Clear();
    _subscriptions += BackendLog::BugReportSent_E.Connect(this, &FaultWatch::Add);
    _subscriptions +=
        engine::Log::AddHook([this](std::string_view text, std::string_view stack, engine::LogLevel level) {
            if (level >= engine::LogLevel::Error) Add(std::string(text) + '\n' + std::string(stack));
        });
}

void FaultWatch::Add(std::string_view fault) {
    const std::lock_guard lock(_mutex);
    _faults.emplace_back(fault);
}

void FaultWatch::RequireNoFault() {
    std::unique_lock lock(_mutex);
    const std::vector<std::string> faults = std::exchange(_faults, {});
    lock.unlock();

    for (const std::string& fault : faults) {
        bool isAllowed = IsPlayersOwn(fault);
        for (Allowance& allowance : _allowed) {
            if (fault.find(allowance.Words) != std::string::npos) isAllowed = allowance.WasSeen = true;
        }
        if (!isAllowed) throw ScriptFailure("The program reports a fault:\n{0}", fault);
    }
}

void FaultWatch::RequireAllowedFaults() const {
    for (const Allowance& allowance : _allowed) {
        if (!allowance.WasSeen) throw ScriptFailure("No fault with the words \"{0}\" was reported.", allowance.Words);
    }
}
