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

    /// One below the largest lesson, which is the age plus one.
    static constexpr std::uint16_t MaxAge = 65534;

    /// The sessions in which the agent has learned something.
    std::uint16_t Age = 0;

    std::span<const Case> Of(Kind kind) const { return _cases[static_cast<std::size_t>(kind)]; }
    std::size_t Count() const;

    /// Returns false when the memory is full.
    bool Add(const Case& shown);
    void Reward(Kind kind, std::size_t index, int points);

    /// Drops cases of every kind that has too many, and tells whether any went: the oldest own ones, and the inherited
    /// ones that are used least. Indices change.
    bool ForgetOldCases();

    /// A small memory of the newest own cases, to fall back on should the whole one get lost.
    Memory Spare() const;

private:
    Memory OwnCases(std::ptrdiff_t newest) const;

    std::array<std::vector<Case>, AllKinds.size()> _cases;
};

}  // namespace ACAgent
