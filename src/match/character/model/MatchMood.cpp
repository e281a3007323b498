#include "match/character/model/MatchMood.h"

#include <algorithm>
#include <numeric>

#include "data/competition/MatchOutcome.h"
#include "data/profile/PersonalLook.h"

const MatchMood MatchMood::Crushed{.Sorrow = 1, .Eyelids = 0.3f, .Nod = 9};
const MatchMood MatchMood::Annoyed{.Frown = 1, .Eyelids = 0.1f, .Nod = 3};
const MatchMood MatchMood::Rueful{.Sorrow = 0.6f, .Wry = 0.3f, .Nod = 4};
const MatchMood MatchMood::Proud{.Smile = 1, .OpenMouth = 0.65f, .Nod = -2};
const MatchMood MatchMood::Beaming{.Smile = 1, .OpenMouth = 1};
const MatchMood MatchMood::Relieved{.Smile = 1, .OpenMouth = 0.8f, .Sorrow = 0.2f};

namespace {

/// How much a person may feel a match closer, or clearer, than its score was.
constexpr float PersonalShare = 0.08f;

/// The games of a match of sets, else the points.
float ScoreOf(const MatchSideData& side, bool isFullGame) {
    return static_cast<float>(isFullGame ? std::accumulate(side.Games.begin(), side.Games.end(), 0) : side.Points);
}

}  // namespace

float MatchMood::Closeness(const MatchOutcome& match) {
    const float bottom = ScoreOf(match.BottomPlayer, match.FullGame), top = ScoreOf(match.TopPlayer, match.FullGame);
    return std::min(bottom, top) / std::max({bottom, top, 1.0f});
}

const MatchMood& MatchMood::After(const MatchOutcome& match, bool hasWon, std::string_view playerId) {
    const float person = static_cast<float>(PersonalLook::Of(playerId)) / (PersonalLook::Count - 1) * 2 - 1;
    const float closeness = Closeness(match) + person * PersonalShare;

    if (hasWon) return closeness < 0.5f ? Beaming : closeness < 0.72f ? Proud : Relieved;
    return closeness < 0.38f ? Crushed : closeness < 0.6f ? Annoyed : Rueful;
}
