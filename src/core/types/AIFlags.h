#pragma once

#include <cstdint>

/// The switches of a player's agent, as bits.
enum class AIFlags : std::uint32_t {
    None = 0,
    GraphAge = 1,
    RL = 2,
    UpdateRLWeights = 4,
    ExplorationAI = 8,
    SaveKnowledge = 16,
    SaveRefLogs = 32
};

constexpr bool HasFlag(AIFlags flags, AIFlags flag) {
    return (static_cast<std::uint32_t>(flags) & static_cast<std::uint32_t>(flag)) != 0;
}
