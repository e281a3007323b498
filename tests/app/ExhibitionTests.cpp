#include <gtest/gtest.h>

#include "app/Exhibition.h"
#include "core/session/Grid.h"
#include "devtools/MatchWatcher.h"
#include "match/character/model/Character.h"
#include "match/referee/Judge.h"
#include "support/TestMatch.h"

namespace {

MatchReport PlayOut(TestMatch& match, double framesPerSecond = 50) {
    constexpr double AnHour = 3600;
    const MatchWatcher watcher;
    for (int frame = 0; frame < AnHour * framesPerSecond && !watcher.HasMatchEnded(); ++frame) {
        match.Tick(1 / framesPerSecond);
    }
    EXPECT_TRUE(watcher.HasMatchEnded());
    return watcher.Report();
}

std::string Play(std::int32_t seed, double framesPerSecond = 50) {
    TestMatch match({.Seed = seed, .IsPlayedByWalls = true});
    engine::Time().SetShownBetweenSteps(framesPerSecond != 50);
    return PlayOut(match, framesPerSecond).ToString();
}

TEST(Exhibition, MatchesInARowEndWithoutAReportAndWithoutSliding) {
    TestMatch match({.Seed = 1, .IsPlayedByWalls = true});
    for (std::int32_t seed = 1; seed <= 10; ++seed) {
        SCOPED_TRACE(seed);
        if (seed > 1) Exhibition::Start(Exhibition::Describe(seed));
        const MatchReport report = PlayOut(match);
        EXPECT_EQ(report.Slides, 0);
        EXPECT_GE(report.Score.TotalScore(), 7);
        EXPECT_GT(report.Strikes, 2 * report.Score.TotalScore());
    }
}

TEST(Exhibition, ASeedIsTheSameMatchAtEveryFrameRate) {
    const std::string headless = Play(7);
    EXPECT_EQ(Play(7, 30), headless);
    EXPECT_EQ(Play(7, 144), headless);
}

TEST(Exhibition, ASeedIsTheSameMatchWhateverWasPlayedBefore) {
    const std::string first = Play(7);

    TestMatch match({.Seed = 6, .IsPlayedByWalls = true});
    PlayOut(match);
    Exhibition::Start(Exhibition::Describe(7));
    EXPECT_EQ(PlayOut(match).ToString(), first);
}

TEST(Exhibition, AMatchThatIsLeftAtAnyMomentLeavesNothingBehindForTheNext) {
    const auto playOpening = [](TestMatch& match) {
        const MatchWatcher watcher;
        match.Steps(20);
        return watcher.Report().Hash;
    };
    const auto leaveFor = [](std::int32_t seed) {
        Grid::JDG->InterruptAndEndMatch(/*isTimeLimitInterruption*/ false, /*isReplayEndMatchInterruption*/ false);
        Exhibition::Start(Exhibition::Describe(seed));
    };

    TestMatch match({.Seed = 7, .IsPlayedByWalls = true});
    const std::uint64_t opening = playOpening(match);
    for (int steps = 1; steps < 1600; steps += 7) {
        leaveFor(6);
        match.Steps(steps);
        leaveFor(7);
        EXPECT_EQ(playOpening(match), opening) << "left after " << steps << " steps";
    }
}

TEST(MatchWatcher, APushOfAMillimetreCountsAsASlideAndChangesTheHash) {
    const auto watch = [](float push) {
        TestMatch match;
        const MatchWatcher watcher;
        match.Steps(10);
        Character& player = match.Player(PlayerCourtSides::TopPlayer);
        player.SetPosition(player.RootTransform().Position() + glm::vec3(push, 0, 0));
        match.Steps(10);
        return watcher.Report();
    };
    const MatchReport still = watch(0), pushed = watch(0.001f);
    EXPECT_EQ(still.Slides, 0);
    EXPECT_EQ(pushed.Slides, 1);
    EXPECT_NE(pushed.Hash, still.Hash);
}

}  // namespace
