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
                                  {.ShotFromCourtSide = TopPlayer,
                                   .BallTargetPos = {3, 0, -9},
                                   .HittingCharacterPos = {0, 0, 12},
                                   .IsMissingRecovery = isCaughtOutWide}}};
}

ServeStatisticsData LostAtTheNet() {
    ServeStatisticsData point = LostInTheMiddle(true);
    point.BallHitStatistics.back().HittingCharacterPos = {1, 0, 4};
    return point;
}

TEST(CoachsWord, IsAnotherOneAfterEachDefeatAndOffersALessonTheSecondTime) {
    GameRig rig;
    MatchStatisticsData match;
    match.TopPlayer.Points = 7;
    match.ServesStatistics.assign(7, LostInTheMiddle(false));

    const CoachsWord first = CoachsWord::After(match), second = CoachsWord::After(match);
    EXPECT_EQ(first.Text, "You played to the middle. Make them run!");
    EXPECT_FALSE(first.Lesson);
    EXPECT_THAT(second.Text, HasSubstr("7 of 7 lost points"));
    EXPECT_EQ(second.Lesson, TutorialType::TargetPractice);

    match.ServesStatistics.assign(7, LostInTheMiddle(true));
    EXPECT_THAT(CoachsWord::After(match).Text, HasSubstr("caught out wide")) << "both are true, and one is new";

    match.ServesStatistics.resize(3);
    match.ServesStatistics.resize(9, LostInTheMiddle(false));
    CoachsWord::After(match);
    EXPECT_THAT(CoachsWord::After(match).Text, HasSubstr("to the middle")) << "it has cost far more than what is new";
}

TEST(CoachsWord, OffersNoFirstLessonAgainstTheHabitsOfWhoeverPlaysMatches) {
    GameRig rig;
    MatchStatisticsData match;
    match.TopPlayer.Points = 7;
    ServeStatisticsData doubleFault = LostInTheMiddle(false);
    doubleFault.BallHitStatistics = {{.ShotFromCourtSide = BottomPlayer, .ShotType = ShotTypes::Serve}};
    match.ServesStatistics.assign(7, doubleFault);
    CoachsWord::After(match);
    const CoachsWord second = CoachsWord::After(match);
    EXPECT_THAT(second.Text, HasSubstr("7 of 7 lost points"));
    EXPECT_FALSE(second.Lesson);
}

TEST(CoachsWord, BeginsWithWhatWentWell) {
    GameRig rig;
    MatchStatisticsData match;
    match.ServesStatistics.assign(7, LostAtTheNet());
    const auto wordAfter = [&match](MatchSideData own) {
        match.BottomPlayer = own;
        match.TopPlayer = {.WinnersCount = 3, .Points = 7};
        return CoachsWord::After(match).Text;
    };
    EXPECT_THAT(wordAfter({.Points = 5}), HasSubstr("So close!"));
    EXPECT_THAT(wordAfter({.WinnersCount = 4, .Points = 2}), HasSubstr("more winners"));
    EXPECT_THAT(wordAfter({.Points = 2}), testing::Not(HasSubstr("color")));

    match.ServesStatistics.assign(7, LostInTheMiddle(false));
    EXPECT_THAT(wordAfter({.WinnersCount = 4, .Points = 2}), testing::Not(HasSubstr("more winners")))
        << "and yet they let the opponent stand";
}

TEST(CoachsWord, ComesAlsoAfterADefeatWithoutAReason) {
    GameRig rig;
    MatchStatisticsData match;
    match.BottomPlayer.Points = 5;
    match.TopPlayer.Points = 7;
    EXPECT_THAT(CoachsWord::After(match).Text, HasSubstr("Two points decided it."));

    match.BottomPlayer.Points = 2;
    EXPECT_THAT(CoachsWord::After(match).Text, HasSubstr("A strong opponent!"));
}

struct UnspentPointsAfterDefeat : BoxCareer {};

TEST_F(UnspentPointsAfterDefeat, AreLessUrgentThanTheLobAgainstANetPlayer) {
    MatchStatisticsData match;
    match.TopPlayer.Points = 7;
    match.ServesStatistics.assign(4, LostInTheMiddle(false));
    match.ServesStatistics.resize(7, LostAtTheNet());
    for (int defeat = 0; defeat < 2; ++defeat) {
        const CoachsWord word = CoachsWord::After(match, 47);
        EXPECT_THAT(word.Text, HasSubstr("Lob over their head!"));
        EXPECT_EQ(word.Lesson, TutorialType::SwipeLob);
    }
}

TEST(CoachsWord, AfterTwoDefeatsByNetPlayersTellsWhatBecameOfTheLobsOrAnotherWayOut) {
    const ServeStatisticsData wonWithLob{
        .GoalOfSide = BottomPlayer,
        .BallHitStatistics = {{.ShotFromCourtSide = BottomPlayer, .ShotType = ShotTypes::Lob}}};
    const struct {
        std::size_t Lobs;
        const char* Word;
    } cases[] = {{0, "Pass them"}, {2, "you won 2 of 2"}};
    for (const auto& [lobs, text] : cases) {
        GameRig rig;
        MatchStatisticsData match;
        match.TopPlayer.Points = 7;
        match.ServesStatistics.assign(7, LostAtTheNet());
        match.ServesStatistics.resize(7 + lobs, wonWithLob);
        CoachsWord::After(match);
        CoachsWord::After(match);
        EXPECT_THAT(CoachsWord::After(match).Text, HasSubstr(text));
        EXPECT_THAT(CoachsWord::After(match).Text, HasSubstr("Lob over their head!"));
    }
}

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

        EXPECT_EQ(
            CoachsWord::After(match, 47).Text,
            engine::Format("Your opponents spend their skill points. So should you! What helps you most: {0}.", skill));
        EXPECT_THAT(CoachsWord::After(match, 47).Text, testing::Not(HasSubstr("skill points")));
    }
}

TEST_F(UnspentPointsAfterDefeat, AreNotBlamedWhenMostWereSpent) {
    MatchStatisticsData match;
    match.TopPlayer.Points = 7;
    match.ServesStatistics.assign(7, LostInTheMiddle(false));
    const struct {
        std::int32_t SpeedLevel;
        bool AreBlamed;
    } cases[] = {{45, false}, {11, true}};
    for (const auto& [level, areBlamed] : cases) {
        Profile().Skills.SetSkillValue(SkillPointType::Speed, level);
        EXPECT_EQ(CoachsWord::After(match, 22).Text.starts_with("Your opponents spend"), areBlamed);
    }
}

}  // namespace
