#include "agent/Memory.h"

#include <algorithm>
#include <limits>

#include "agent/Recall.h"

namespace ACAgent {
namespace {

// How many own cases of one kind are kept.
constexpr std::ptrdiff_t RallyCasesLimit = 1000, OpeningCasesLimit = 250, SpareCasesLimit = 100;

/// How many inherited cases of every kind are kept. This leaves room for the own ones, and for those of the longest
/// match.
constexpr std::ptrdiff_t InheritedCasesLimit = 2000;

void KeepNewestOwn(std::vector<Case>& cases, std::ptrdiff_t count) {
    std::ptrdiff_t surplus = std::ranges::count_if(cases, &Case::IsOwn) - count;
    std::vector<Case> kept;
    for (const Case& known : cases) {
        if (!known.IsOwn() || surplus-- <= 0) kept.push_back(known);
    }
    cases = std::move(kept);
}

/// How far the nearest own case is. An inherited case is used only where no own one is near.
int DistanceToNearest(const Memory& own, const Situation& inherited) {
    int nearest = std::numeric_limits<int>::max();
    for (const Recall::Candidate& candidate : Recall::Candidates(own, inherited, {})) {
        nearest = std::min(nearest, candidate.Distance);
    }
    return nearest;
}

void ForgetLeastUsedInherited(std::vector<Case>& cases, std::ptrdiff_t surplus, const Memory& own) {
    std::vector<std::pair<int, std::size_t>> inherited;
    for (std::size_t index = 0; index < cases.size(); ++index) {
        if (!cases[index].IsOwn()) inherited.emplace_back(DistanceToNearest(own, cases[index].Situation), index);
    }
    std::ranges::sort(inherited);

    std::vector<bool> isForgotten(cases.size());
    for (const auto& [distance, index] : std::span(inherited).first(surplus)) isForgotten[index] = true;

    std::vector<Case> kept;
    for (std::size_t index = 0; index < cases.size(); ++index) {
        if (!isForgotten[index]) kept.push_back(cases[index]);
    }
    cases = std::move(kept);
}

}  // namespace

std::size_t Memory::Count() const {
    std::size_t count = 0;
    for (const std::vector<Case>& cases : _cases) count += cases.size();
    return count;
}

bool Memory::Add(const Case& shown) {
    if (Count() == Capacity) return false;

    _cases[static_cast<std::size_t>(shown.Situation.Kind)].push_back(shown);
    return true;
}

void Memory::Reward(Kind kind, std::size_t index, int points) {
    std::int8_t& weight = _cases[static_cast<std::size_t>(kind)].at(index).Weight;
    weight = std::clamp(weight + points, -Case::MaxWeight, Case::MaxWeight);
}

bool Memory::ForgetOldCases() {
    const std::size_t before = Count();
    for (const Kind kind : AllKinds) {
        std::vector<Case>& cases = _cases[static_cast<std::size_t>(kind)];
        const std::ptrdiff_t limit = IsBeforeRally(kind) ? OpeningCasesLimit : RallyCasesLimit;

        // Drops a fifth more than necessary, so that nothing need be forgotten after the next matches.
        const std::ptrdiff_t own = std::ranges::count_if(cases, &Case::IsOwn), inherited = std::ssize(cases) - own;
        if (own > limit) KeepNewestOwn(cases, limit * 4 / 5);
        if (inherited > InheritedCasesLimit) {
            ForgetLeastUsedInherited(cases, inherited - InheritedCasesLimit, OwnCases(limit));
        }
    }
    return Count() < before;
}

Memory Memory::Spare() const {
    return OwnCases(SpareCasesLimit);
}

Memory Memory::OwnCases(std::ptrdiff_t newest) const {
    Memory own = *this;
    for (std::vector<Case>& cases : own._cases) {
        std::erase_if(cases, [](const Case& known) { return !known.IsOwn(); });
        KeepNewestOwn(cases, newest);
    }
    return own;
}

}  // namespace ACAgent
