#include "agent/Recall.h"

#include <algorithm>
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

std::int16_t Difference(std::int16_t a, std::int16_t b) {
    const std::int16_t difference = a - b;
    return difference < 0 ? -difference : difference;
}

/// How different the situations of a block are from the present one, as they are and mirrored. They are compared number
/// by number, in 16 bits, because so the compiler can calculate eight cases at a time.
struct Distances {
    SituationBlock::Row Plain, Mirrored;

    Distances(const Situation& now, const SituationBlock& then) {
        const SituationBlock::Row &ownX = then.Features[Situation::OwnX], &ballX = then.Features[Situation::BallX];
        const std::int16_t run = RunToBall(now), runWeight = IsStroke(now.Kind) ? RunWeight : 0;
        for (std::size_t i = 0; i < Plain.size(); ++i) {
            const std::int16_t flags =
                Zone * (Difference(now.IsOpening, then.IsOpening[i]) + Difference(now.IsReady, then.IsReady[i]));
            Plain[i] = flags + runWeight * Difference(run, ballX[i] - ownX[i]);
            Mirrored[i] = flags + runWeight * Difference(run, ownX[i] - ballX[i]) + Zone;
        }

        const auto& weights = FeatureWeights[static_cast<std::size_t>(now.Kind)];
        for (std::size_t x = 0, z = 1; x < then.Features.size(); x += 2, z += 2) {
            const std::int16_t nowX = now.Features[x], weightX = weights[x];
            const std::int16_t nowZ = now.Features[z], weightZ = weights[z];
            for (std::size_t i = 0; i < Plain.size(); ++i) {
                const std::int16_t along = weightZ * Difference(nowZ, then.Features[z][i]);
                Plain[i] += along + weightX * Difference(nowX, then.Features[x][i]);
                Mirrored[i] += along + weightX * Difference(nowX, -then.Features[x][i]);
            }
        }
    }
};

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
    std::size_t index = 0;
    for (const SituationBlock& block : memory.ListOf(now.Kind).Situations()) {
        const Distances distances(now, block);
        for (std::size_t place = 0; place < SituationBlock::Size && index < cases.size(); ++place, ++index) {
            const int plain = distances.Plain[place], mirrored = distances.Mirrored[place];
            if (std::min(plain, mirrored) >= limit - penalty(index)) continue;

            for (const bool isMirrored : {false, true}) {
                const Candidate candidate{index, isMirrored, isMirrored ? mirrored : plain, /*Share*/ 0};
                if (score(candidate) >= limit || IsOnTheWrongSide(now, cases[index].Situation, isMirrored)) continue;

                limit = std::min(limit, score(candidate) + Zone);
                candidates.push_back(candidate);
            }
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
