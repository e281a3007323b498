#include "presentation/camera/closeup/ResultGestures.h"

#include <algorithm>
#include <array>

#include "match/character/model/MatchMood.h"
#include "match/referee/statistics/MatchStatisticsData.h"

namespace {

enum class MatchCourse { ToNothing, Clear, Narrow, Turned };

/// So many points the winner has been behind at some time in a match that was turned.
constexpr int LargeDeficit = 3;
constexpr float NextToNothing = 0.2f, Close = 0.7f;  // the loser's score as a share of the winner's

MatchCourse CourseOf(const MatchStatisticsData& match, PlayerCourtSides winner) {
    int lead = 0, deficit = 0;
    for (const ServeStatisticsData& serve : match.ServesStatistics) {
        if (serve.GoalOfSide != PlayerCourtSides::None) lead += serve.GoalOfSide == winner ? 1 : -1;
        deficit = std::max(deficit, -lead);
    }
    if (deficit >= LargeDeficit) return MatchCourse::Turned;

    const float closeness = MatchMood::Closeness(match);
    if (closeness < NextToNothing) return MatchCourse::ToNothing;
    return closeness < Close ? MatchCourse::Clear : MatchCourse::Narrow;
}

/// By the course of the match. No two have one in common.
constexpr auto State = engine::NameIdOf;
const std::array<std::vector<engine::NameId>, 4> OfWinner{
    {{State("RacketOnShoulder"), State("Bow")},
     {State("RacketOverHead"), State("ArmsWide"), State("WinMatchHandWaving")},
     {State("FistToTheSky"), State("CatchBreath")},
     {State("HandToEar"), State("WinMatch")}}};
const std::array<std::vector<engine::NameId>, 4> OfLoser{
    {{State("BehindStrings"), State("Shrug")},
     {State("ApplaudWinner"), State("HandOnNeck"), State("LeanOnRacket")},
     {State("LookUp"), State("RacketBehindNeck"), State("HandsOnHead")},
     {State("HandOverEyes"), State("LoseShotForehand")}}};

}  // namespace

std::vector<engine::NameId> ResultGestures::After(const MatchStatisticsData& match, PlayerCourtSides winner,
                                                  bool hasWon, std::int32_t matchesPlayed) {
    std::vector<engine::NameId> gestures = (hasWon ? OfWinner : OfLoser)[static_cast<int>(CourseOf(match, winner))];
    std::ranges::rotate(gestures, gestures.begin() + matchesPlayed % static_cast<std::ptrdiff_t>(gestures.size()));
    return gestures;
}
