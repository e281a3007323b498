#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <map>

#include "app/Exhibition.h"
#include "core/session/Grid.h"
#include "devtools/match/MatchWatcher.h"
#include "engine/animation/Animator.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/CharacterEquipment.h"
#include "match/character/model/Racket.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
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

TEST(Exhibition, MostPointsAreRalliesOfFourToTenStrikesAndFewEndWithTheServe) {
    TestMatch match({.Seed = 1, .IsPlayedByWalls = true});
    std::vector<MatchReport::Point> points;
    for (std::int32_t seed = 1; seed <= 20; ++seed) {
        if (seed > 1) Exhibition::Start(Exhibition::Describe(seed));
        std::ranges::copy(PlayOut(match).Points, std::back_inserter(points));
    }

    const auto percent = [&](auto isOne) { return 100 * std::ranges::count_if(points, isOne) / std::ssize(points); };
    EXPECT_GE(percent([](const auto& point) { return point.Strikes >= 4 && point.Strikes <= 10; }), 45);
    EXPECT_GE(percent([](const auto& point) { return point.Ending == PointEnding::Winner; }), 20);
    EXPECT_LE(percent([](const auto& point) { return point.Strikes == 1; }), 8);
}

TEST(Exhibition, TheRacketIsSeenAtTheBallAndNoFootIsSeenToSkate) {
    TestMatch match({.Seed = 1, .IsPlayedByWalls = true});
    engine::Time().SetShownBetweenSteps(true);
    match.Tick(0.019999);  // from now on every picture lies just before the end of the last step

    // A strike finds ball and racket where the step before has left them. Along its flight the ball leaps.
    std::array<glm::vec3, 2> rackets;
    std::vector<float> gaps;
    const auto strikes = CharacterGameBehaviour::HitBall_E.Connect([&](const HitBallEventArgs& hit) {
        const glm::vec3 gap = rackets[static_cast<std::size_t>(hit.ShotFromSide)] - hit.HitInfo.StartPos;
        if (!hit.IsServeHit) gaps.push_back(glm::length(glm::vec2(gap)));
    });

    constexpr float OnTheGround = 0.04f;
    std::map<const engine::Transform*, glm::vec3> toesBefore;
    const auto placements = Judge::NewServe_E.Connect([&] { toesBefore.clear(); });
    float longestSkid = 0;

    const MatchWatcher watcher;
    match.StepsUntil(
        [&] {
            for (const PlayerCourtSides side : {PlayerCourtSides::BottomPlayer, PlayerCourtSides::TopPlayer}) {
                const Character& player = match.Player(side);
                const engine::Placement racket = player.Equipment()->CurrentRacquet()->Transform().Shown();
                rackets[static_cast<std::size_t>(side)] = racket.Apply(Racket::LocalCenter);

                for (const engine::Bone bone : {engine::Bone::LeftToes, engine::Bone::RightToes}) {
                    const engine::Transform& toes = player.Body()->Animator().BoneTransform(bone);
                    const glm::vec3 now = toes.ShownPosition();
                    const glm::vec3 before = std::exchange(toesBefore.try_emplace(&toes, now).first->second, now);
                    if (now.y < OnTheGround && before.y < OnTheGround && !Grid::JDG->IsServeWaitAfterScore()) {
                        longestSkid = std::max(longestSkid, glm::distance(before, now));
                    }
                }
            }
            return watcher.HasMatchEnded();
        },
        /*maxSteps*/ 60'000);

    ASSERT_GE(gaps.size(), 40u);
    std::ranges::sort(gaps);
    EXPECT_LE(gaps[gaps.size() * 9 / 10], 0.17f);
    EXPECT_LE(longestSkid, 0.1f);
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
