#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

/// Statistics on an agent's decisions in one point, for telemetry and the developers' panels.
struct AgentStats {
    /// The names that the library can give for the source of a decision.
    static constexpr std::array<std::string_view, 13> Sources{"WTZ0_1",    "Z0_1",   "WTZ1_1", "Z1_1",    "WTZ1C_1",
                                                              "Z1C_1",     "WTZ2_1", "Z2_1",   "WTZ2C_1", "Z2C_1",
                                                              "Not Found", "Auto",   "Close"};

    std::int64_t TotalActingMsec = 0, MaxActingMsec = 0;
    std::uint32_t ActingFrames = 0;
    std::string LastActionSource;

    /// Decisions by the weight of the case that was used: above, below and at 0.
    std::uint32_t PositiveActions = 0, NegativeActions = 0, NeutralActions = 0;
    std::array<std::uint32_t, Sources.size()> DecisionsBySource{};

    void OnAgentDecidedAction(std::int64_t msElapsed, std::string source, std::int32_t weight);

    bool LastActionFound() const { return LastActionSource != "Not Found"; }

    /// The number and the source of the last decision, with markup.
    std::string Message() const;
};
