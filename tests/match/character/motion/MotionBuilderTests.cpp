#include <gtest/gtest.h>

#include "match/character/motion/PlaybackSpeed.h"
#include "match/character/motion/TestMotions.h"

using enum MovementState;
using States = std::vector<MovementState>;

namespace {

constexpr PlayerCourtSides BottomPlayer = PlayerCourtSides::BottomPlayer;
constexpr CycleStates Response = CycleStates::Response, Recover = CycleStates::Recover;

}  // namespace

TEST(MotionBuilder, ChoosesTheFootworkByDistanceDirectionAndHaste) {
    TestMotions motions;
    const struct {
        TestMotions::Move Move;
        States Expected;
    } cases[] = {
        {{Response, 0.8f, 0.25f, 0.8f / 1.5f}, {CrossStep}},
        {{Response, 0.8f, 0.25f, 0.8f / 3}, {ShuffleWide}},
        {{Response, 2, 0.25f, 2 / 4.5f}, {ShuffleWide}},
        {{Response, 3, 0.25f, 2}, {CrossStep, Shuffle}},
        {{Response, 3, 0.25f, 1}, {CrossStep, ShuffleWide}},
        {{Response, 5, 0.02f, 1.5f}, {TurnSprint_NoJump, Sprint}},
        {{Response, 1.4f, 0.25f, 0.2f}, {ShuffleWide}},
        {{Response, 1.5f, 0.25f, 0.2f}, {TurnSprint_NoJump, Sprint}},
        {{Response, 4, 0.25f, 1, {.DirectionChange = DirectionChange::FastToRight}},
         {ChangeHardToRight, CrossStep, ShuffleWide}},
        {{Response, 6, 0.25f, 1, {.DirectionChange = DirectionChange::FastToRight}}, {ChangeHardToRight, Sprint}},
        {{Response, 6, 0.25f, 1, {.PreviousMovementState = Sprint, .IsResponceStopFromSprintMotion = true}},
         {StopFromSprint, Sprint}},
        {{Recover, 0.8f, 0.25f, 1}, {Adjust, Shuffle}},
        {{Recover, 3, 0.3f, 2}, {CrossStep2, Shuffle}},
        {{Recover, 3, 0.5f, 1.2f}, {CrossStep, CrossStep2}},
        {{Recover, 3, 0.02f, 0.5f}, {TurnSprint_NoJump, Sprint, StopFromSprint}},
        {{Recover, 0.8f, 0.25f, 1, {.CharacterGamestate = GameStates::PrepareReceiveServe}}, {CrossStep}},
        {{Recover, 2, 0.25f, 1, {.CharacterGamestate = GameStates::ServePreparation, .IsMotionToRight = true}},
         {TurnFromServeStanceRight, Walk, TurnToServeStanceLeft}},
        {{Response, 2, 0.25f, 0.1f, {}, /*HaveTime*/ false}, {Disapointment}},
    };
    for (const auto& c : cases) {
        const AnimatedMotion motion = motions.Build(c.Move);
        EXPECT_EQ(motions.States(motion), c.Expected) << motion.ToString();
    }
}

TEST(MotionBuilder, AFasterRunMakesUpForWhatASlowerOneLacks) {
    TestMotions motions;
    const AnimatedMotion motion = motions.Build({Response, 4.5f, 0.25f, 1});

    ASSERT_EQ(motions.States(motion), (States{CrossStep, ShuffleWide}));
    EXPECT_FLOAT_EQ(motion.MotionParts[0].DesiredSpeed, motion.MotionParts[0].MaxSpeedFromTable);
    EXPECT_GT(motion.MotionParts[1].DesiredSpeed, 4.5f);
    EXPECT_NEAR(motion.AvarageSpeed(), 4.5f, 1e-4f);
}

TEST(MotionBuilder, ASprintThatWouldEndTooFastIsCappedAndSaysWhatThatCosts) {
    TestMotions motions;
    AnimatedMotion motion = motions.Build({Response, 8, 0, 1.1f});
    const AnimatedMotionPart& sprint = *motion.GetMotionPartWithMovement(Sprint);

    EXPECT_NEAR(sprint.DesiredSpeed * sprint.AccelerationCurve->Evaluate(sprint.TargetDuration), 7.5f, 1e-3f);
    EXPECT_GT(motion.MotionParametrs.SprintAccelerationTimeCompensation, 0);
}

TEST(MotionBuilder, ASprintWithTimeToSpareDoesNotStall) {
    TestMotions motions;
    for (const MovementState before : {Sprint, Ready}) {
        AnimatedMotion motion = motions.Build({Response, 5, 0.02f, 2, {.PreviousMovementState = before}});
        ASSERT_EQ(motions.States(motion), before == Sprint ? States{Sprint} : (States{TurnSprint_NoJump, Sprint}));

        float way = 0, time = 0;
        if (before != Sprint) {
            const TurnIntoSprint turn(TestMotions::Start, motion.MotionParametrs.TargetPos, BottomPlayer);
            way = turn.Distance;
            time = turn.Duration;
        }
        const AnimatedMotionPart& sprint = *motion.GetMotionPartWithMovement(Sprint);
        for (float elapsed = 0; time < 2; time += 0.02f, elapsed += 0.02f) {
            way += sprint.DesiredSpeed * sprint.AccelerationCurve->Evaluate(elapsed) * 0.02f;
        }
        EXPECT_GE(way, 5) << engine::EnumName(before);
        EXPECT_GE(sprint.AccelerationCurve->Evaluate(2), 0.8f) << "whoever is late must not crawl";
    }
}

TEST(MotionBuilder, AHopelessBallIsChasedOnlyBriefly) {
    TestMotions motions;
    for (const float distance : {5.0f, 12.0f}) {  // the second is more than any sprint can cover
        const AnimatedMotion motion =
            motions.Build({Response, distance, 0.25f, 1, {.CanPlayDisapointmentInMotion = true}, /*HaveTime*/ false});

        ASSERT_EQ(motions.States(motion), (States{TurnSprint_NoJump, Sprint}));
        EXPECT_EQ(motion.MotionParts[1].TargetDuration, 0.7f);
        EXPECT_TRUE(motion.MotionParts[1].IsFixedDuration);
        EXPECT_EQ(motion.AfterMotionMovement, Disapointment);
    }
}

TEST(PlaybackSpeed, WhatTheLegsCannotShowIsAddedToTheRoot) {
    TestMotions motions;
    AnimatedMotion motion = motions.Begin({Response, 6, 0, 1});
    motion.MotionParts = {{.MovementState = Sprint, .DesiredSpeed = 6}};

    const auto sprint = PlaybackSpeed::CalculateAnimationSpeedPlaybackForMotion(motion, Sprint, 0, 6.5f);
    EXPECT_NEAR(sprint.Current, 1.1f, 1e-4f);
    EXPECT_NEAR(sprint.AdditionalRootmotion, 0.90f, 0.01f);

    const auto slowRunner = PlaybackSpeed::CalculateAnimationSpeedPlaybackForMotion(motion, Sprint, 0, 4);
    EXPECT_EQ(slowRunner.Current, 1);
    EXPECT_EQ(slowRunner.AdditionalRootmotion, 0);
}
