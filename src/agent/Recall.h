#pragma once

#include <string>
#include <vector>

#include "agent/Dice.h"
#include "agent/Memory.h"

/// Finds the cases that are like a situation. It calculates with whole numbers, so that every machine finds the same
/// ones.
namespace ACAgent::Recall {

/// What counts besides the likeness.
struct Preferences {
    bool Recent = false;
    bool Successful = false;
};

struct Candidate {
    /// The case's place among the memory's cases of the same kind.
    std::size_t Index;
    bool IsMirrored;

    /// How different its situation is, in roughly sixteenths of a metre.
    int Distance;

    /// How many chances it has when one case is drawn; at least 1.
    int Share;
};

/// The cases that are nearly as good as the best, in the memory's order. Empty only if the kind has no cases.
std::vector<Candidate> Candidates(const Memory& memory, const Situation& now, Preferences preferences);

const Candidate& Draw(const std::vector<Candidate>& candidates, Dice& dice);

/// A name for the game's statistics: "WT" for an own case, the zone of the distance, and "C" for a mirrored case, as in
/// "WTZ1C_1".
std::string SourceName(const Candidate& candidate, bool isOwn);

}  // namespace ACAgent::Recall
