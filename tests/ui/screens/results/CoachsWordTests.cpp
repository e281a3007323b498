#include "ui/screens/results/CoachsWord.h"

#include <gmock/gmock.h>

#include "match/referee/statistics/MatchStatisticsData.h"
#include "support/GameRig.h"

namespace {

using testing::HasSubstr;

constexpr PlayerCourtSides BottomPlayer = PlayerCourtSides::BottomPlayer, TopPlayer = PlayerCourtSides::TopPlayer;

ServeStatisticsData LostInTheMiddle(bool isCaughtOutWide) {
    return {.GoalOfSide = TopPlayer,
            .GoalReason = GoalReasonTypes::SecondBounceOnCourt,
            .BallHitStatistics = {{.ShotFromCourtSide = BottomPlayer},
                                  {.ShotFromCourtSide = TopPlayer, .IsMissingRecovery = isCaughtOutWide}}};
}

TEST(CoachsWord, IsAnotherOneAfterEachDefeatAndOffersALessonTheSecondTime) {
    GameRig rig;
    MatchStatisticsData match;
    match.TopPlayer.Points = 7;
    match.ServesStatistics.assign(7, LostInTheMiddle(false));

    const CoachsWord first = CoachsWord::After(match).value(), second = CoachsWord::After(match).value();
    EXPECT_EQ(first.Text, "You played to the middle. Make them run!");
    EXPECT_FALSE(first.Lesson);
    EXPECT_THAT(second.Text, HasSubstr("7 of 7 lost points"));
    EXPECT_EQ(second.Lesson, TutorialType::TargetPractice);

    match.ServesStatistics.assign(7, LostInTheMiddle(true));
    EXPECT_THAT(CoachsWord::After(match)->Text, HasSubstr("caught out wide")) << "both are true, and one is new";
}

TEST(CoachsWord, BeginsWithWhatWentWell) {
    GameRig rig;
    MatchStatisticsData match;
    match.ServesStatistics.assign(7, LostInTheMiddle(false));
    const auto wordAfter = [&match](MatchSideData own) {
        match.BottomPlayer = own;
        match.TopPlayer = {.WinnersCount = 3, .Points = 7};
        return CoachsWord::After(match)->Text;
    };
    EXPECT_THAT(wordAfter({.Points = 5}), HasSubstr("So close!"));
    EXPECT_THAT(wordAfter({.WinnersCount = 4, .Points = 2}), HasSubstr("more winners"));
    EXPECT_THAT(wordAfter({.Points = 2, .Strokes = 10, .PerfectStrokes = 8}), HasSubstr("80% of your strokes"));
    EXPECT_THAT(wordAfter({.Points = 2, .Strokes = 10, .PerfectStrokes = 3}), testing::Not(HasSubstr("color")));
}

}  // namespace
