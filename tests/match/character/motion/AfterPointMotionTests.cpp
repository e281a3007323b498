#include <gtest/gtest.h>

#include "core/util/RandomGenerator.h"
#include "match/character/motion/AfterPointMotion.h"
#include "match/character/motion/TestMotions.h"

using enum MovementState;
using States = std::vector<MovementState>;
using Situation = AfterPointMotion::Situation;

namespace {

constexpr PlayerCourtSides Me = PlayerCourtSides::BottomPlayer, Other = PlayerCourtSides::TopPlayer;

}  // namespace

TEST(AfterPointMotion, TheEmotionFitsThePointAndDrawsOnlyWhatItNeeds) {
    TestMotions motions;
    const struct {
        Situation Point;
        MovementState First;
        int Draws;
    } cases[] = {
        {{.DistanceToNet = 12, .PointWinner = Other, .WasPointAnError = true, .WasNetShot = true}, Relaxed_1, 1},
        {{.DistanceToNet = 1.9f, .PointWinner = Other, .WasNetShot = true}, FreeTurnInMotion, 0},
        {{.DistanceToNet = 12, .StaminaPercents = 0, .PointWinner = Other, .OtherSideRelaxedState = Relaxed_4},
         Relaxed_2,
         3},
        {{.DistanceToNet = 12, .StaminaPercents = 2, .PointWinner = Other}, FreeTurnInMotion, 2},
        {{.DistanceToNet = 12, .PointWinner = Me, .BallHitCount = 3}, WinShotBackhand, 0},
        {{.DistanceToNet = 12, .PointWinner = Me, .BallHitCount = 2}, FreeTurnInMotion, 0},
        {{.DistanceToNet = 12, .PointWinner = Me, .WasPointAnError = true, .BallHitCount = 9}, FreeTurnInMotion, 0},
        {{.DistanceToNet = 12, .PointWinner = Me, .IsMatchOver = true, .IsLeagueFarewell = true},
         WinMatchHandWaving,
         0},
        {{.DistanceToNet = 12, .PointWinner = Other, .IsMatchOver = true, .TotalPoints = 18}, LoseMatch, 0},
        {{.DistanceToNet = 12, .IsMale = false, .PointWinner = Other, .IsMatchOver = true, .TotalPoints = 18},
         FreeTurnInMotion,
         0},
        {{.DistanceToNet = 12,
          .PointWinner = Me,
          .IsMatchOver = true,
          .OtherSidePoints = 3,
          .CustomEmotion = Relaxed_3},
         Relaxed_3,
         1},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        RandomGenerator random(7);
        AnimatedMotion motion = motions.Begin({CycleStates::PreServe, 5, 0.3f, 1});
        AfterPointMotion::AddAfterpointMotionParts(motion, c.Point, random);
        EXPECT_EQ(motion.MotionParts.front().MovementState, c.First);
        EXPECT_EQ(random.Iteration(), c.Draws);
    }
}

TEST(AfterPointMotion, TheWayBackIsAsShortAsItsDistanceAllows) {
    TestMotions motions;
    const struct {
        float Distance, Direction;
        States Expected;
    } cases[] = {{5, 0.5f, {FreeTurnInMotion, Walk, FreeRelaxedTurn}},
                 {1.8f, 0.5f, {WalkBackwards}},
                 {1.2f, 0.25f, {FreeTurnInMotion, FreeRelaxedTurn}},
                 {1.2f, 0, {FreeRelaxedTurn}}};
    for (const auto& c : cases) {
        RandomGenerator random(7);
        AnimatedMotion motion = motions.Begin({CycleStates::PreServe, c.Distance, c.Direction, 1});
        AfterPointMotion::AddAfterpointMotionParts(motion, {.DistanceToNet = 12}, random);
        EXPECT_EQ(motions.States(motion), c.Expected) << motion.ToString();
    }
}
