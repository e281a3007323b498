#pragma once

#include <array>
#include <span>
#include <vector>

#include "agent/Case.h"

namespace ACAgent {

/// All that an agent knows: its cases by kind, the oldest first.
class Memory {
public:
    static constexpr std::size_t Capacity = 16384;

    /// The largest lesson number is the age plus one, so this is one less than it.
    static constexpr std::uint16_t MaxAge = 65534;

    /// In how many sessions the agent has learned something.
    std::uint16_t Age = 0;

    std::span<const Case> Of(Kind kind) const { return _cases[static_cast<std::size_t>(kind)]; }
    std::size_t Count() const;

    /// Returns false when the memory is full.
    bool Add(const Case& shown);
    void Reward(Kind kind, std::size_t index, int points);

    /// If a kind has too many cases, drops the oldest of the agent's own, and the inherited ones that are used least.
    /// Returns whether any were dropped; then the indices have changed.
    bool ForgetOldCases();

    /// A small memory of the newest own cases, for the case that the whole one is lost.
    Memory Spare() const;

private:
    Memory OwnCases(std::ptrdiff_t newest) const;

    std::array<std::vector<Case>, AllKinds.size()> _cases;
};

}  // namespace ACAgent
