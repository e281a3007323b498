/*
 * Checks how strikes and points are rated, which serves stay in a recorded match and what score
 * the match ends with. Some tests rate hand-made strikes or cut a hand-made Record, which Describe
 * turns into text for comparison. FilmedMatch plays and records a real match and keeps the score
 * announced at its end. There, WinRally lets a rally reach a number of strikes, gives the point
 * away and moves on to the next serve.
 */
#include "match/referee/statistics/MatchHighlightController.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "app/Exhibition.h"
#include "core/session/Grid.h"
#include "engine/base/Format.h"
#include "match/physics/Ball.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "recording/format/Record.h"
#include "recording/format/RecordUtils.h"
#include "recording/frames/AnimationFrame.h"
#include "recording/frames/JudgeTennisAction.h"
#include "recording/frames/KeyPoint.h"
#include "recording/recorder/GameRecorder.h"
#include "support/Sides.h"
#include "support/TestCourt.h"
#include "support/TestMatch.h"

namespace {

struct Point {
    PlayerCourtSides Winner;
    std::int32_t Rating;
};

/// Every serve takes 500 steps, and its point is decided after 200.
Record RecordOf(const std::vector<Point>& points) {
    Record record("highlights");
    record.FormatMode = RecordFormatMode::Animation;
    for (const Point& point : points) {
        JudgeTennisAction& serve = *record.JudgeTennisActions.emplace_back(JudgeTennisAction::Get());
        // Taken before the frames of this serve are added, so the serves begin at steps 0, 500,
        // 1000 and so on.
        serve.FrameNumber = record.TotalFrameCount();
        serve.ServeFinalGoalFrame = serve.FrameNumber + 200;
        serve.Statistics = ServeStatisticsData{.GoalOfSide = point.Winner, .HighlightRaiting = point.Rating};
        for (int step = 0; step < 500; ++step) record.GameAnimationFrames.push_back(AnimationFrame::Get());
    }
    return record;
}

/// "30 T at 351": rating, winner and first step.
std::string Describe(const Record& record) {
    std::string text;
    for (const JudgeTennisAction* serve : record.JudgeTennisActions) {
        text += engine::Format("{0} {1} at {2}{3}, ", serve->Statistics->HighlightRaiting,
                               serve->Statistics->GoalOfSide == Top ? "T" : "B", serve->FrameNumber,
                               serve->IsActionShiftedForLastBallAnimationReplay ? " in part" : "");
    }
    return text + engine::Format("{0} steps", record.TotalFrameCount());
}

/// A match that is recorded as it is seen, in place of the one that the rig began with.
struct FilmedMatch : TestMatch {
    explicit FilmedMatch(MatchTypes type) {
        // The rig's match is ended first, so that the recorder has its new mode before the match
        // to be filmed starts.
        Grid::JDG->EndMatch(Top);
        Grid::GMR->SetRecorderFormatMode(RecordFormatMode::Animation);
        const auto match = Exhibition::Describe(/*seed*/ 1);
        match->Type = type;
        Exhibition::Start(match);
        // Subscribed only after the rig's own match has ended, so that its result cannot end up in
        // Score.
        _ending = Judge::MatchEnd_E.Connect([this](const MatchEndEventArgs& end) { Score = end.HighlightScore; });
    }

    void Rally(int strikes) {
        StepsUntil(
            [&] { return Grid::JDG->MatchStatistics()->CurrentServeStatistics()->ServeBallHitCount >= strikes; });
    }

    void WinRally(PlayerCourtSides winner, int strikes) {
        Rally(strikes);
        WinPoint(winner);
        SkipToNextServe();
    }

    // Stays empty until the end of the match, and also afterwards if the match ends without a
    // score.
    std::optional<std::int32_t> Score;

private:
    engine::Connection _ending;
};

}  // namespace

TEST(MatchHighlightController, AStrikeIsRatedByItsKindAndTheReceiversPlace) {
    using enum ShotTypes;
    // The hitter's places below are these with the sign turned, which puts him on the other half
    // of the court.
    constexpr glm::vec3 net{0, 0, 3}, deep{0, 0, 10}, wide{3.5f, 0, 3};
    constexpr MovementState stretch = MovementState::DifficultStretchVolleyBackhand;
    // Each score contains a base of 5. A smash adds 20, and a receiver drawn wide takes 20 away,
    // which gives 25 and -15. The lob needs a receiver at the net and a deep landing: at a depth
    // of 6 it earns nothing extra, and neither does a stretch from far back.
    const struct {
        BallHitStatisticsData Hit;
        int Score, AsWinner;
    } cases[] = {
        {{.ShotType = Slice, .Timing = TimingState::Perfect, .IsPowerShot = true}, 20, 60},
        {{.ShotType = Slice, .Timing = TimingState::Good}, 5, 5},
        {{.ShotType = Smash}, 25, 45},
        {{.ShotType = Smash, .ShotAnimation = MovementState::Smash}, 35, 75},
        {{.ShotType = Lob, .BallTargetPos = deep, .RecivingCharacterPos_RecoveryEnd = net}, 25, 55},
        {{.ShotType = Lob, .BallTargetPos = {0, 0, 6}, .RecivingCharacterPos_RecoveryEnd = net}, 5, 5},
        {{.HittingCharacterPos = -net, .ShotAnimation = stretch}, 25, 45},
        {{.HittingCharacterPos = -deep, .ShotAnimation = stretch}, 5, 5},
        {{.RecivingCharacterPos_RecoveryEnd = net, .RecivingCharacterPos_RecoveryStart = deep}, 20, 20},
        {{.RecivingCharacterPos_RecoveryEnd = wide, .RecivingCharacterPos_RecoveryStart = deep}, -15, -15},
    };
    TestCourt court;
    // A constant curve gives every strike the same base. Its 5.9 enters the scores as 5, which
    // shows that the fraction is dropped and not rounded.
    const MatchHighlightController rater{engine::Curve::Constant(5.9f)};
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        // Copied, because the row is const and the strike is rated a second time as the winner.
        BallHitStatisticsData hit = c.Hit;
        EXPECT_EQ(rater.CalculateHitScore(hit), c.Score);
        hit.IsMatchWinnerHit = true;
        EXPECT_EQ(rater.CalculateHitScore(hit), c.AsWinner);
    }
}

TEST(MatchHighlightController, AnErrorCostsThePointItsScoreButNotItsStoredRating) {
    TestCourt court;
    // The first strike adds nothing, the second 28 and the fortieth 38, so the rating depends on
    // how far the rally has gone.
    ServeStatisticsData serve{.BallHitStatistics = {{.HitNumber = 1}, {.HitNumber = 2}, {.HitNumber = 40}}};

    serve.OnGoal(Top, GoalReasonTypes::BallOutOfGameArea, /*isAce*/ false);

    EXPECT_EQ(serve.HighlightRaiting, 0 + 28 + 38);
    // The penalty for the error comes in only when the score is calculated, giving -934. The
    // stored rating stays at 66.
    EXPECT_EQ(serve.CalcServeScore(), 66 - 1000);
}

TEST(MatchHighlightController, EachSideKeepsItsBestPointAndThreeSecondsAfterIt) {
    // A kept serve runs to its decision at step 200 and 150 steps beyond, 351 with both ends
    // counted. In the fifth row the second serve starts in part at step 600 of 1000 and keeps all
    // 400 steps to the end, so 351 + 400 = 751. Of equal ratings the later serve stays, and a
    // serve that nobody won is dropped.
    const struct {
        std::vector<Point> Points;
        std::optional<std::int32_t> CutAfter;
        bool IsFullServe;
        std::string Kept;
    } cases[] = {
        {{{Bottom, 10}, {Top, 5}}, {}, false, "10 B at 0, 5 T at 500, 1000 steps"},
        {{{Bottom, 10}, {Top, 5}, {Bottom, 10}}, {}, false, "5 T at 0, 10 B at 351, 702 steps"},
        {{{Bottom, 10}, {Top, 5}, {Bottom, 9}}, {}, false, "10 B at 0, 5 T at 351, 702 steps"},
        {{{Top, 5}, {PlayerCourtSides::None, 99}}, {}, false, "5 T at 0, 351 steps"},
        {{{Top, 5}, {Top, 1}}, 600, false, "5 T at 0, 1 T at 351 in part, 751 steps"},
        {{{Top, 5}, {Top, 1}}, 600, true, "5 T at 0, 1 T at 351, 702 steps"},
    };
    TestCourt court;
    for (const auto& c : cases) {
        Record record = RecordOf(c.Points);
        MatchHighlightController::SelectAndCutMatchHighlightAndMatchReview(c.CutAfter, c.IsFullServe, record);
        EXPECT_EQ(Describe(record), c.Kept);
    }
}

TEST(MatchHighlightController, TooManyServesAreReportedAndTheNewestKept) {
    TestCourt court;
    Record record = RecordOf({{Top, 1}, {Top, 2}, {Top, 3}, {Top, 4}, {Bottom, 5}});

    MatchHighlightController::SelectAndCutMatchHighlightAndMatchReview({}, false, record);

    // The newest three stay, each cut to 351 steps, which makes 1053. The first two are dropped.
    EXPECT_EQ(Describe(record), "3 T at 0, 4 T at 351, 5 B at 702, 1053 steps");
    EXPECT_EQ(court.TakeBugReports().size(), 1);
}

TEST(MatchHighlightController, AMatchEndsWithTheSumOfTheTwoBestRallies) {
    FilmedMatch match(MatchTypes::Friendly);
    match.WinRally(Bottom, 2);
    match.WinRally(Top, 2);
    match.WinRally(Bottom, 4);
    match.WinRally(Top, 1);
    const Record& record = *Grid::GMR->CurrentRecord();
    // The best rally of each side remains, together with the serve now under way.
    EXPECT_EQ(record.JudgeTennisActions.size(), 3);
    // The older serves were cut out of the record, so the new one has to be numbered by the
    // shortened record and not by the steps played.
    EXPECT_EQ(record.JudgeTennisActions.back()->FrameNumber, Grid::GMR->CurrentFrameNumber() - 1);

    match.Rally(1);
    Grid::JDG->EndMatch(Top);

    // The walls may have decided points of their own in between.
    const auto best = [](PlayerCourtSides winner) {
        std::int32_t rating = std::numeric_limits<std::int32_t>::min();
        // Read from the statistics, which still hold the points whose serves were cut from the
        // record. Each side has won at least one rally above, so neither search returns the
        // minimum, and the sum below cannot overflow for lack of a point.
        for (const ServeStatisticsData& serve : Grid::JDG->MatchStatistics()->ServesStatistics) {
            if (serve.GoalOfSide == winner) rating = std::max(rating, serve.HighlightRaiting);
        }
        return rating;
    };
    EXPECT_EQ(match.Score, best(Bottom) + best(Top));
    // The unfinished last serve has gone as well, leaving one rally for each side.
    EXPECT_EQ(record.JudgeTennisActions.size(), 2);
}

TEST(MatchHighlightController, TheLastMomentOfAShortRallyBeginsBeforeTheToss) {
    FilmedMatch match(MatchTypes::Friendly);
    // A long rally comes first, so that the short one after it is not the better of the two and is
    // there as the last moment of the match.
    match.WinRally(Top, 6);
    match.Rally(2);
    match.WinPoint(Top);
    Grid::JDG->EndMatch(Top);

    constexpr int StepsOfServe = 70;  // from its toss to the strike
    const Record& record = *Grid::GMR->CurrentRecord();
    const JudgeTennisAction& serve = *record.JudgeTennisActions.back();
    EXPECT_TRUE(serve.IsActionShiftedForLastBallAnimationReplay);
    // Looks from the first step that was kept, so the distance to the strike tells how much of the
    // serve can still be seen.
    const auto points = RecordUtils::ActionsAfter(record.KeyPoints, serve.FrameNumber);
    const auto struck = std::ranges::find_if(points, [](const KeyPoint* point) {
        return HasFlag(point->BallDisplayState, Ball::BallDisplayType::ServeEnd);
    });
    EXPECT_GE(struck - points.begin(), StepsOfServe);
}

TEST(MatchHighlightController, ThereIsNoScoreAgainstAWeakenedOpponentAndNoCutOnTheServer) {
    for (const MatchTypes type : {MatchTypes::League, MatchTypes::Server}) {
        FilmedMatch match(type);
        // Top wins three points in a row, and two are enough to weaken the opponent of a newcomer
        // in a league match.
        for (int point = 0; point < 3; ++point) match.WinRally(Top, 1);
        match.Rally(1);
        Grid::JDG->EndMatch(Top);

        EXPECT_EQ(match.Score, std::nullopt);
        // On the server all four serves remain: three decided and the one under way. In the league
        // match the cut leaves one.
        EXPECT_EQ(Grid::GMR->CurrentRecord()->JudgeTennisActions.size(), type == MatchTypes::Server ? 4 : 1);
    }
}
