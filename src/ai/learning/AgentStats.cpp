/*
 * Keeps running totals of an agent's decisions, by time, sign of weight and knowledge source, and
 * words the latest one as a coloured line.
 */
#include "ai/learning/AgentStats.h"

#include <algorithm>

#include "core/diagnostics/Log.h"

void AgentStats::OnAgentDecidedAction(std::int64_t msElapsed, std::string source, std::int32_t weight) {
    LastActionSource = std::move(source);
    TotalActingMsec += msElapsed;
    MaxActingMsec = std::max(MaxActingMsec, msElapsed);
    ++ActingFrames;
    ++(weight > 0 ? PositiveActions : weight < 0 ? NegativeActions : NeutralActions);

    // Searches for the member, since the parameter has been moved from. The index found in Sources
    // also selects the counter, so both must keep the same order.
    const auto known = std::ranges::find(Sources, LastActionSource);
    if (known == Sources.end()) {
        Log::Write("Unknown knowledge source " + LastActionSource);
    } else {
        ++DecisionsBySource[known - Sources.begin()];
    }
}

std::string AgentStats::Message() const {
    std::string source = LastActionSource;
    if (source.starts_with("WT")) source = "<color=green>" + source + "</color>";
    if (!LastActionFound()) source = "<color=red>Action not found</color>";
    return engine::Format("{0}: {1}", ActingFrames, source);
}
