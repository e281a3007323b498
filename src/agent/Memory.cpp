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

CaseList WithNewestOwn(std::span<const Case> cases, std::ptrdiff_t count) {
    std::ptrdiff_t surplus = std::ranges::count_if(cases, &Case::IsOwn) - count;
    CaseList kept;
    for (const Case& known : cases) {
        if (!known.IsOwn() || surplus-- <= 0) kept.Add(known);
    }
    return kept;
}

/// How far the nearest own case is. An inherited case is used only where no own one is near.
int DistanceToNearest(const Memory& own, const Situation& inherited) {
    int nearest = std::numeric_limits<int>::max();
    for (const Recall::Candidate& candidate : Recall::Candidates(own, inherited, {})) {
        nearest = std::min(nearest, candidate.Distance);
    }
    return nearest;
}

CaseList WithoutLeastUsedInherited(std::span<const Case> cases, std::ptrdiff_t surplus, const Memory& own) {
    std::vector<std::pair<int, std::size_t>> inherited;
    for (std::size_t index = 0; index < cases.size(); ++index) {
        if (!cases[index].IsOwn()) inherited.emplace_back(DistanceToNearest(own, cases[index].Situation), index);
    }
    std::ranges::sort(inherited);

    std::vector<bool> isForgotten(cases.size());
    for (const auto& [distance, index] : std::span(inherited).first(surplus)) isForgotten[index] = true;

    CaseList kept;
    for (std::size_t index = 0; index < cases.size(); ++index) {
        if (!isForgotten[index]) kept.Add(cases[index]);
    }
    return kept;
}

}  // namespace

void CaseList::Add(const Case& added) {
    const std::size_t place = _cases.size() % SituationBlock::Size;
    if (place == 0) _situations.emplace_back();
    SituationBlock& block = _situations.back();
    for (std::size_t i = 0; i < block.Features.size(); ++i) block.Features[i][place] = added.Situation.Features[i];
    block.IsOpening[place] = added.Situation.IsOpening;
    block.IsReady[place] = added.Situation.IsReady;
    _cases.push_back(added);
}

void CaseList::Reward(std::size_t index, int points) {
    std::int8_t& weight = _cases.at(index).Weight;
    weight = std::clamp(weight + points, -Case::MaxWeight, Case::MaxWeight);
}

std::size_t Memory::Count() const {
    std::size_t count = 0;
    for (const CaseList& list : _lists) count += list.All().size();
    return count;
}

bool Memory::Add(const Case& shown) {
    if (Count() == Capacity) return false;

    ListOf(shown.Situation.Kind).Add(shown);
    return true;
}

bool Memory::ForgetOldCases() {
    const std::size_t before = Count();
    for (const Kind kind : AllKinds) {
        CaseList& cases = ListOf(kind);
        const std::ptrdiff_t limit = IsBeforeRally(kind) ? OpeningCasesLimit : RallyCasesLimit;

        // Drops a fifth more than necessary, so that nothing need be forgotten after the next matches.
        const std::ptrdiff_t own = std::ranges::count_if(cases.All(), &Case::IsOwn);
        const std::ptrdiff_t inherited = std::ssize(cases.All()) - own;
        if (own > limit) cases = WithNewestOwn(cases.All(), limit * 4 / 5);
        if (inherited > InheritedCasesLimit) {
            cases = WithoutLeastUsedInherited(cases.All(), inherited - InheritedCasesLimit, OwnCases(limit));
        }
    }
    return Count() < before;
}

Memory Memory::Spare() const {
    return OwnCases(SpareCasesLimit);
}

Memory Memory::OwnCases(std::ptrdiff_t newest) const {
    Memory own;
    own.Age = Age;
    for (const Kind kind : AllKinds) {
        std::vector<Case> cases;
        std::ranges::copy_if(Of(kind), std::back_inserter(cases), &Case::IsOwn);
        own.ListOf(kind) = WithNewestOwn(cases, newest);
    }
    return own;
}

}  // namespace ACAgent
