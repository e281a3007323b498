#include "agent/Memory.h"

#include <algorithm>

namespace ACAgent {
namespace {

// How many own cases of one kind are kept.
constexpr std::ptrdiff_t RallyCasesLimit = 1000, OpeningCasesLimit = 250, SpareCasesLimit = 100;

void KeepNewestOwn(std::vector<Case>& cases, std::ptrdiff_t count) {
    std::ptrdiff_t surplus = std::ranges::count_if(cases, &Case::IsOwn) - count;
    std::vector<Case> kept;
    for (const Case& known : cases) {
        if (!known.IsOwn() || surplus-- <= 0) kept.push_back(known);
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

        // A fifth more than needed goes, so that the next matches need no forgetting.
        if (std::ranges::count_if(cases, &Case::IsOwn) > limit) KeepNewestOwn(cases, limit * 4 / 5);
    }
    return Count() < before;
}

Memory Memory::Spare() const {
    Memory spare = *this;
    for (std::vector<Case>& cases : spare._cases) {
        std::erase_if(cases, [](const Case& known) { return !known.IsOwn(); });
        KeepNewestOwn(cases, SpareCasesLimit);
    }
    return spare;
}

}  // namespace ACAgent
