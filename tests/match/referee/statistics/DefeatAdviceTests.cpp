#include "match/referee/statistics/DefeatAdvice.h"

#include <gtest/gtest.h>

#include "match/referee/statistics/MatchStatisticsData.h"

namespace {

using enum DefeatAdvice;
using Reason = GoalReasonTypes;

constexpr PlayerCourtSides BottomPlayer = PlayerCourtSides::BottomPlayer, TopPlayer = PlayerCourtSides::TopPlayer;

ServeStatisticsData Lost(Reason reason, std::vector<BallHitStatisticsData> strikes) {
    return {.GoalOfSide = TopPlayer, .GoalReason = reason, .BallHitStatistics = std::move(strikes)};
}

BallHitStatisticsData Mine(float aside, TimingState timing = TimingState::Perfect) {
    return {.ShotFromCourtSide = BottomPlayer, .Timing = timing, .BallTargetPos = {aside, 0, 9}};
}

BallHitStatisticsData Theirs(bool isMissingRecovery = false) {
    return {.ShotFromCourtSide = TopPlayer, .IsMissingRecovery = isMissingRecovery};
}

TEST(DefeatAdvice, NamesWhatCostThePoint) {
    const BallHitStatisticsData serve{.ShotFromCourtSide = BottomPlayer, .ShotType = ShotTypes::Serve};
    const struct {
        ServeStatisticsData Point;
        DefeatAdvice Advice;
    } cases[] = {
        {Lost(Reason::SecondBounceOnCourt, {serve, Theirs(), Mine(0.5f), Theirs(), Mine(-1), Theirs()}), PlayWider},
        {Lost(Reason::SecondBounceOnCourt, {Theirs(), Mine(3), Theirs(), Mine(-1), Theirs(true)}), RunBack},
        {Lost(Reason::SecondBounceOnCourt, {Theirs(), Mine(3), Theirs()}), None},
        {Lost(Reason::BounceOutOfCourt, {Theirs(), Mine(0)}), AimInside},
        {Lost(Reason::NetShot, {Theirs(), Mine(0)}), None},
        {Lost(Reason::NetShot, {Theirs(), Mine(0, TimingState::Late)}), FindTiming},
        {Lost(Reason::MissingShootPoint, {Theirs()}), SwingAtAll},
        {Lost(Reason::BounceOutOfServeArea, {serve}), ServeSafely},
    };
    for (const auto& c : cases) {
        MatchStatisticsData match;
        match.ServesStatistics = {c.Point, c.Point};
        EXPECT_EQ(ChooseDefeatAdvice(match), c.Advice) << "case " << &c - cases;
    }
}

TEST(DefeatAdvice, IsTheFaultThatCostTheMostIfItIsAHabit) {
    MatchStatisticsData match;
    EXPECT_EQ(ChooseDefeatAdvice(match), None);

    const ServeStatisticsData out = Lost(Reason::BounceOutOfCourt, {Mine(0)}),
                              passive = Lost(Reason::MissingShootPoint, {Theirs()});
    match.ServesStatistics = {out};
    EXPECT_EQ(ChooseDefeatAdvice(match), None);

    match.ServesStatistics = {out, passive, out, passive, passive};
    EXPECT_EQ(ChooseDefeatAdvice(match), SwingAtAll);

    ServeStatisticsData won = passive;
    won.GoalOfSide = BottomPlayer;
    match.ServesStatistics = {out, out, won, won, won};
    EXPECT_EQ(ChooseDefeatAdvice(match), AimInside);

    match.ServesStatistics = {out, out};
    match.ServesStatistics.resize(9, Lost(Reason::NetShot, {Mine(0)}));
    EXPECT_EQ(ChooseDefeatAdvice(match), None);
}

}  // namespace
