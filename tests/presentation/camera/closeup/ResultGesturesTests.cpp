#include "presentation/camera/closeup/ResultGestures.h"

#include <set>

#include "engine/animation/ControllerAsset.h"
#include "match/character/animation/AnimatorControllers.h"
#include "match/referee/statistics/MatchStatisticsData.h"

namespace {

constexpr PlayerCourtSides Winner = PlayerCourtSides::BottomPlayer, Loser = PlayerCourtSides::TopPlayer;

/// A tiebreak whose loser has won those points in a row after the winner's first ones.
MatchStatisticsData Match(int winnersFirst, int losers) {
    MatchStatisticsData match;
    match.BottomPlayer.Points = 7;
    match.TopPlayer.Points = losers;
    for (int point = 0; point < 7 + losers; ++point) {
        const bool isLosers = point >= winnersFirst && point < winnersFirst + losers;
        match.ServesStatistics.push_back({.GoalOfSide = isLosers ? Loser : Winner});
    }
    return match;
}

TEST(ResultGestures, EachKindOfMatchHasItsOwnAndNoTwoResultsRunningBeginAlike) {
    const struct { int winnersFirst, losers; } kinds[] = {{7, 0}, {3, 3}, {4, 5}, {0, 4}};
    std::set<engine::NameId> seen;
    for (const bool hasWon : {true, false}) {
        for (const auto& kind : kinds) {
            SCOPED_TRACE(testing::Message() << "7:" << kind.losers << (hasWon ? " won" : " lost"));
            const MatchStatisticsData match = Match(kind.winnersFirst, kind.losers);
            const auto gestures = ResultGestures::After(match, Winner, hasWon, /*matchesPlayed*/ 6);
            EXPECT_NE(gestures.front(), ResultGestures::After(match, Winner, hasWon, /*matchesPlayed*/ 7).front());
            for (const engine::NameId gesture : gestures) {
                EXPECT_TRUE(seen.insert(gesture).second);
                EXPECT_TRUE(AnimatorControllers::Match()->Find(gesture));
            }
        }
    }
}

}  // namespace
