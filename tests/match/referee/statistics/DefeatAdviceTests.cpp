/*
 * Checks what advice a defeat leads to. The helpers build lost points out of strikes in the order
 * of play, and AdviceAfter feeds them to DefeatReview::Of and keeps the order of the habits it
 * returns. Advice needs a repeated cause, so most tests give the same point more than once. Small
 * changes in place, depth or timing then show where one piece of advice gives way to another.
 */
#include "match/referee/statistics/DefeatAdvice.h"

#include <gtest/gtest.h>

#include "match/referee/statistics/MatchStatisticsData.h"

namespace {

using enum DefeatAdvice;
using Reason = GoalReasonTypes;

constexpr PlayerCourtSides BottomPlayer = PlayerCourtSides::BottomPlayer, TopPlayer = PlayerCourtSides::TopPlayer;

// Top wins the point, so the bottom player is the one who gets the advice.
ServeStatisticsData Lost(Reason reason, std::vector<BallHitStatisticsData> strikes) {
    return {.GoalOfSide = TopPlayer, .GoalReason = reason, .BallHitStatistics = std::move(strikes)};
}

// The receiver stands at x = 0, so aside is how far to his side the ball lands: 0 goes straight at
// him and 3 makes him run.
BallHitStatisticsData Mine(float aside, TimingState timing = TimingState::Perfect) {
    return {.ShotFromCourtSide = BottomPlayer,
            .Timing = timing,
            .BallTargetPos = {aside, 0, 9},
            .RecivingCharacterPos_RecoveryEnd = {0, 0, 12}};
}

BallHitStatisticsData Theirs(bool isMissingRecovery = false) {
    return {.ShotFromCourtSide = TopPlayer,
            .BallTargetPos = {3, 0, -9},
            .HittingCharacterPos = {3, 0, 12},
            .IsMissingRecovery = isMissingRecovery};
}

// The depth is given as a positive number and negated, because the player's half has negative z.
BallHitStatisticsData Theirs(glm::vec3 from, float depth) {
    return {.ShotFromCourtSide = TopPlayer, .BallTargetPos = {3, 0, -depth}, .HittingCharacterPos = from};
}

/// To the right, while the player stands so far from the middle.
BallHitStatisticsData TheirsPast(float player) {
    BallHitStatisticsData strike = Theirs();
    // The ball lands at x = 3, so a player at -2 is five metres away from it and one at 2 only one
    // metre.
    strike.RecivingCharacterPos_RecoveryEnd = {player, 0, -12};
    return strike;
}

/// What the coach could say, the most important first.
std::vector<DefeatAdvice> AdviceAfter(std::vector<ServeStatisticsData> points) {
    MatchStatisticsData match;
    match.ServesStatistics = std::move(points);
    std::vector<DefeatAdvice> advice;
    // The order is kept as it comes, since the tests compare it too.
    for (const DefeatReview::Habit& habit : DefeatReview::Of(match).Habits) advice.push_back(habit.Advice);
    return advice;
}

using Advice = std::vector<DefeatAdvice>;

TEST(DefeatReview, NamesWhatCostThePoint) {
    BallHitStatisticsData serve = Mine(0);
    serve.ShotType = ShotTypes::Serve;
    // Neighbouring rows differ in little. Strokes 0.5 and 1 metre aside call for PlayWider, but
    // not when one of 3 is among them. A deep winner from x = 1 means AimAway, or FindTiming if
    // the stroke before was early. A short ball means RunForward, yet if the opponent stood at z =
    // 5 it is LobOver, whatever the depth.
    const struct {
        ServeStatisticsData Point;
        Advice Expected;
    } cases[] = {
        {Lost(Reason::SecondBounceOnCourt, {serve, Theirs(), Mine(0.5f), Theirs(), Mine(-1), Theirs()}), {PlayWider}},
        {Lost(Reason::SecondBounceOnCourt, {Theirs(), Mine(3), Theirs(), Mine(-1), Theirs(true)}), {RunBack}},
        {Lost(Reason::SecondBounceOnCourt, {Theirs(), Mine(1), Theirs(true)}), {RunBack, PlayWider}},
        {Lost(Reason::SecondBounceOnCourt, {Theirs(), Mine(3), TheirsPast(-2)}), {RunBack}},
        {Lost(Reason::SecondBounceOnCourt, {Theirs(), Mine(3), TheirsPast(2)}), {AttackFirst}},
        {Lost(Reason::SecondBounceOnCourt, {Theirs(), Mine(3), Theirs()}), {AttackFirst}},
        {Lost(Reason::SecondBounceOnCourt, {Theirs(), Mine(3), Theirs({1, 0, 12}, 9)}), {AimAway}},
        {Lost(Reason::SecondBounceOnCourt, {Theirs(), Mine(3, TimingState::Early), Theirs({1, 0, 12}, 9)}),
         {FindTiming}},
        {Lost(Reason::SecondBounceOnCourt, {Theirs(), Mine(3, TimingState::Late), Theirs(true)}),
         {FindTiming, RunBack}},
        {Lost(Reason::SecondBounceOnCourt, {Theirs(), Mine(3), Theirs({3, 0, 12}, 2)}), {RunForward}},
        {Lost(Reason::SecondBounceOnCourt, {Theirs(), Mine(3), Theirs({3, 0, 5}, 2)}), {LobOver}},
        {Lost(Reason::SecondBounceOnCourt, {Theirs(), Mine(0), Theirs({3, 0, 5}, 9)}), {LobOver}},
        {Lost(Reason::SecondBounceOnCourt, {serve, Theirs({1, 0, 12}, 9)}), {ServeAway}},
        {Lost(Reason::SecondBounceOnCourt, {Theirs()}), {ReachServes}},
        {Lost(Reason::BounceOutOfCourt, {Theirs(), Mine(0)}), {AimInside}},
        {Lost(Reason::NetShot, {Theirs(), Mine(0)}), {}},
        {Lost(Reason::NetShot, {Theirs(), Mine(0, TimingState::Late)}), {FindTiming}},
        {Lost(Reason::MissingShootPoint, {Theirs()}), {SwingAtAll}},
        {Lost(Reason::BounceOutOfServeArea, {serve}), {ServeSafely}},
    };
    // Each point is lost twice, because a single loss is not yet a habit and would give no advice.
    for (const auto& c : cases) EXPECT_EQ(AdviceAfter({c.Point, c.Point}), c.Expected) << "case " << &c - cases;
}

TEST(DefeatReview, KeepsToHabitsAndBeginsWithTheCostliest) {
    // A net shot with perfect timing leads to no advice of its own, so it can fill up the number
    // of lost points.
    const ServeStatisticsData out = Lost(Reason::BounceOutOfCourt, {Mine(0)}),
                              passive = Lost(Reason::MissingShootPoint, {Theirs()}),
                              unlucky = Lost(Reason::NetShot, {Mine(0)});
    // The same strikes as in the passive point, but won by the player. Such a point must not count
    // against him.
    ServeStatisticsData won = passive;
    won.GoalOfSide = BottomPlayer;

    EXPECT_EQ(AdviceAfter({}), Advice());
    EXPECT_EQ(AdviceAfter({out}), Advice());
    // Three passive points outweigh two hit out, though a ball hit out came first.
    EXPECT_EQ(AdviceAfter({out, passive, out, passive, passive}), (Advice{SwingAtAll, AimInside}));
    EXPECT_EQ(AdviceAfter({out, out, won, won, won}), Advice{AimInside});
    // Two balls hit out of nine lost points are too small a share for a habit, whereas two of five
    // were enough above.
    EXPECT_EQ(AdviceAfter({out, out, unlucky, unlucky, unlucky, unlucky, unlucky, unlucky, unlucky}), Advice());
}

TEST(DefeatReview, BeginsWithTheLobWhenTheOpponentHasWonSeveralPointsAtTheNet) {
    const ServeStatisticsData out = Lost(Reason::BounceOutOfCourt, {Mine(0)}),
                              volleyed = Lost(Reason::SecondBounceOnCourt, {Theirs(), Mine(0), Theirs({3, 0, 5}, 9)});
    // Three points lost at the net put the lob first, even against four balls hit out. With two
    // the plain count decides again.
    EXPECT_EQ(AdviceAfter({out, out, out, out, volleyed, volleyed, volleyed}), (Advice{LobOver, AimInside}));
    EXPECT_EQ(AdviceAfter({out, out, out, out, volleyed, volleyed}), (Advice{AimInside, LobOver}));
}

TEST(DefeatReview, NamesTheDropShotToWhoeverNeverPlayedItWhileTheOpponentStoodFarBack) {
    // The drop shot is named for an opponent at 14 metres when the shortest ball was 9. One ball
    // of 3 already played, or an opponent at 12, brings AttackFirst instead.
    const struct {
        float OpponentDepth, ShortestBall;
        DefeatAdvice Expected;
    } cases[] = {{14, 9, DropShot}, {14, 3, AttackFirst}, {12, 9, AttackFirst}};
    for (const auto& c : cases) {
        // Three metres aside is wide enough to keep PlayWider out of the result.
        BallHitStatisticsData stroke = Mine(3, TimingState::None);
        stroke.RecivingCharacterPos_RecoveryEnd.z = c.OpponentDepth;
        std::vector<BallHitStatisticsData> strikes(6, stroke);
        // Just the first of the six strokes takes the length of the row, so a single short ball
        // has to be noticed among long ones.
        strikes.front().BallTargetPos.z = c.ShortestBall;
        strikes.push_back(Theirs());
        const ServeStatisticsData point = Lost(Reason::SecondBounceOnCourt, strikes);
        EXPECT_EQ(AdviceAfter({point, point}), Advice{c.Expected}) << "case " << &c - cases;
    }
}

TEST(DefeatReview, DoesNotBlameTheTimingOfWhoeverHasStruckMostBallsInTime) {
    MatchStatisticsData match;
    match.ServesStatistics.assign(3, Lost(Reason::NetShot, {Theirs(), Mine(0, TimingState::Late)}));
    // Eight perfect strokes of ten still leave the late ones to blame, and nine of ten no longer
    // do.
    match.BottomPlayer = {.Strokes = 10, .PerfectStrokes = 8};
    EXPECT_EQ(DefeatReview::Of(match).Habits.size(), 1);
    match.BottomPlayer.PerfectStrokes = 9;
    EXPECT_TRUE(DefeatReview::Of(match).Habits.empty());
}

}  // namespace
