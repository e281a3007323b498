#pragma once

#include <string>
#include <vector>

#include "agent/Dice.h"
#include "agent/Memory.h"

/// Finds the cases that a situation calls to mind. It counts in whole numbers, so that every machine finds the same.
namespace ACAgent::Recall {

/// What counts beside likeness.
struct Preferences {
    bool Recent = false;
    bool Successful = false;
};

struct Candidate {
    /// Among the memory's cases of the situation's kind.
    std::size_t Index;
    bool IsMirrored;

    /// How unlike its situation is: roughly sixteenths of a metre.
    int Distance;

    /// Its lots in the draw, at least 1.
    int Share;
};

/// The cases that are nearly as good as the best, in the memory's order. Empty only if the kind has no cases.
std::vector<Candidate> Candidates(const Memory& memory, const Situation& now, Preferences preferences);

const Candidate& Draw(const std::vector<Candidate>& candidates, Dice& dice);

/// For the game's statistics: "WT" for an own case, the zone of the distance, "C" for a mirrored case, as in "WTZ1C_1".
std::string SourceName(const Candidate& candidate, bool isOwn);

}  // namespace ACAgent::Recall
