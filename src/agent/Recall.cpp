#include "agent/Recall.h"

#include <algorithm>
#include <cstdlib>
#include <limits>

namespace ACAgent::Recall {
namespace {

// clang-format off
constexpr int FeatureWeights[AllKinds.size()][Situation::FeatureCount] = {
    // the weights of own place, opponent, ball and goal, each with x and z
    {0, 0,    0, 0,     0, 0,   0, 0},  // serve
    {0, 0,    2, 0,     0, 0,   2, 0},  // receive
    {2, 8,    0, 2,     6, 2,   0, 0},  // recovery
    {6, 4,    2, 2,     6, 4,   6, 8},  // early stroke
    {6, 4,    2, 2,     6, 4,   6, 8},  // late stroke
};
// clang-format on

/// How far the player still has to run to the side decides what he can do with the ball, wherever on the court it is.
constexpr int RunWeight = 6;

/// A case that is this much worse than the best one is never drawn. Mirroring a case, and each flag that differs, costs
/// as much.
constexpr int Zone = 96;
constexpr int NamedZones = 3;

constexpr int InheritedPenalty = 256, PenaltyPerLesson = 6, MaxAgePenalty = 112;

int RunToBall(const Situation& situation) {
    return situation.Features[Situation::BallX] - situation.Features[Situation::OwnX];
}

/// Stops when `limit` is reached, which happens soon for most cases, because the features that weigh most come first.
int Distance(const Situation& now, const Situation& then, bool isMirrored, int limit) {
    const auto& weights = FeatureWeights[static_cast<std::size_t>(now.Kind)];
    const int mirror = isMirrored ? -1 : 1;
    int distance = Zone * (isMirrored + (now.IsOpening != then.IsOpening) + (now.IsReady != then.IsReady));
    if (IsStroke(now.Kind)) distance += RunWeight * std::abs(RunToBall(now) - mirror * RunToBall(then));
    for (int x = Situation::GoalX, z = Situation::GoalZ; x >= 0 && distance < limit; x -= 2, z -= 2) {
        distance += weights[x] * std::abs(now.Features[x] - mirror * then.Features[x]);
        distance += weights[z] * std::abs(now.Features[z] - then.Features[z]);
    }
    return distance;
}

int AgePenalty(const Case& known, int age) {
    return known.IsOwn() ? std::clamp(PenaltyPerLesson * (age - known.Lesson), 0, MaxAgePenalty) : InheritedPenalty;
}

/// Every two points won double a case's share.
int SuccessFactor(const Case& known) {
    return 1 << (Case::MaxWeight / 2 + known.Weight / 2);
}

/// Server and receiver must stand on the side that the score prescribes, so a case can be used only if it has, or if
/// its mirror image has, that side.
bool IsOnTheWrongSide(const Situation& now, const Situation& then, bool isMirrored) {
    return IsBeforeRally(now.Kind) && isMirrored == (now.IsOnTheLeft() == then.IsOnTheLeft());
}

}  // namespace

std::vector<Candidate> Candidates(const Memory& memory, const Situation& now, Preferences preferences) {
    const std::span<const Case> cases = memory.Of(now.Kind);
    const auto penalty = [&](std::size_t index) {
        return preferences.Recent ? AgePenalty(cases[index], memory.Age) : 0;
    };
    const auto score = [&](const Candidate& candidate) { return candidate.Distance + penalty(candidate.Index); };

    std::vector<Candidate> candidates;
    int limit = std::numeric_limits<int>::max();
    for (std::size_t index = 0; index < cases.size(); ++index) {
        const int farthest = limit - penalty(index);
        for (const bool isMirrored : {false, true}) {
            const Situation& then = cases[index].Situation;
            if (IsOnTheWrongSide(now, then, isMirrored)) continue;

            const Candidate candidate{index, isMirrored, Distance(now, then, isMirrored, farthest), /*Share*/ 0};
            if (candidate.Distance >= farthest) continue;

            limit = std::min(limit, score(candidate) + Zone);
            candidates.push_back(candidate);
        }
    }

    std::erase_if(candidates, [&](const Candidate& candidate) { return score(candidate) >= limit; });
    for (Candidate& candidate : candidates) {
        candidate.Share = limit - score(candidate);
        if (preferences.Successful) candidate.Share *= SuccessFactor(cases[candidate.Index]);
    }
    return candidates;
}

const Candidate& Draw(const std::vector<Candidate>& candidates, Dice& dice) {
    std::int64_t lots = 0;
    for (const Candidate& candidate : candidates) lots += candidate.Share;

    auto lot = static_cast<std::int64_t>(dice.Below(lots));
    auto drawn = candidates.begin();
    while (lot >= drawn->Share) lot -= drawn++->Share;
    return *drawn;
}

std::string SourceName(const Candidate& candidate, bool isOwn) {
    const int zone = candidate.Distance / Zone;
    if (zone >= NamedZones) return "Close";

    return (isOwn ? "WTZ" : "Z") + std::to_string(zone) + (candidate.IsMirrored ? "C_1" : "_1");
}

}  // namespace ACAgent::Recall
