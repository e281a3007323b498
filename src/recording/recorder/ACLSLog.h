#pragma once

#include <cstdint>
#include <string>

/// The steps of a recording in which the player's agent learned from the player.
struct ACLSLog {
    std::int32_t start = 0;
    std::int32_t end = 0;  // 0 while the agent is still learning

    std::string ToString() const { return std::to_string(start) + " " + std::to_string(end) + " "; }

    bool operator==(const ACLSLog&) const = default;
};
