#include "ui/screens/results/CoachsWord.h"

#include <gmock/gmock.h>

#include "engine/base/Format.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "support/BoxCareer.h"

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

TEST(CoachsWord, SaysThatAFewPointsDecidedWhatWasOtherwiseEven) {
    GameRig rig;
    MatchStatisticsData match;
    match.BottomPlayer.Points = 5;
    match.TopPlayer.Points = 7;
    EXPECT_THAT(CoachsWord::After(match)->Text, HasSubstr("Two points decided it."));

    match.BottomPlayer.Points = 2;
    EXPECT_FALSE(CoachsWord::After(match));
}

struct UnspentPointsAfterDefeat : BoxCareer {};

TEST_F(UnspentPointsAfterDefeat, AreNamedEveryOtherTimeWithTheSkillThatHelps) {
    const struct {
        bool AreServesLost;
        const char* Skill;
    } cases[] = {{false, "Speed"}, {true, "Serve accuracy"}};
    for (const auto& [areServesLost, skill] : cases) {
        MatchStatisticsData match;
        match.TopPlayer.Points = 7;
        ServeStatisticsData lost = LostInTheMiddle(false);
        if (areServesLost) lost.BallHitStatistics = {{.ShotFromCourtSide = BottomPlayer, .ShotType = ShotTypes::Serve}};
        match.ServesStatistics.assign(7, lost);

        EXPECT_EQ(CoachsWord::After(match, 47)->Text,
                  engine::Format("You play with 47 skill points unspent! What helps you most: {0}.", skill));
        EXPECT_THAT(CoachsWord::After(match, 47)->Text, testing::Not(HasSubstr("unspent")));
    }
}

}  // namespace
