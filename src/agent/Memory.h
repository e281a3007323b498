#pragma once

#include <array>
#include <span>
#include <vector>

#include "agent/Case.h"

namespace ACAgent {

/// The situations of some cases in a row, number by number: so Recall compares them with another several at a time.
struct SituationBlock {
    static constexpr std::size_t Size = 64;
    using Row = std::array<std::int16_t, Size>;

    std::array<Row, Situation::FeatureCount> Features{};
    Row IsOpening{}, IsReady{};
};

/// Cases of one kind, the oldest first.
class CaseList {
public:
    const std::vector<Case>& All() const { return _cases; }

    /// The situations of all cases. The last block may be partly empty.
    std::span<const SituationBlock> Situations() const { return _situations; }

    void Add(const Case& added);
    void Reward(std::size_t index, int points);

private:
    std::vector<Case> _cases;
    std::vector<SituationBlock> _situations;
};

/// All that an agent knows: its cases by kind, the oldest first.
class Memory {
public:
    static constexpr std::size_t Capacity = 16384;

    /// The largest lesson number is the age plus one, so this is one less than it.
    static constexpr std::uint16_t MaxAge = 65534;

    /// In how many sessions the agent has learned something.
    std::uint16_t Age = 0;

    const CaseList& ListOf(Kind kind) const { return _lists[static_cast<std::size_t>(kind)]; }
    std::span<const Case> Of(Kind kind) const { return ListOf(kind).All(); }
    std::size_t Count() const;

    /// Returns false when the memory is full.
    bool Add(const Case& shown);
    void Reward(Kind kind, std::size_t index, int points) { ListOf(kind).Reward(index, points); }

    /// If a kind has too many cases, drops the oldest of the agent's own, and the inherited ones that are used least.
    /// Returns whether any were dropped; then the indices have changed.
    bool ForgetOldCases();

    /// A small memory of the newest own cases, for the case that the whole one is lost.
    Memory Spare() const;

private:
    Memory OwnCases(std::ptrdiff_t newest) const;

    CaseList& ListOf(Kind kind) { return _lists[static_cast<std::size_t>(kind)]; }

    std::array<CaseList, AllKinds.size()> _lists;
};

}  // namespace ACAgent
