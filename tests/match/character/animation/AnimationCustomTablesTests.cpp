/*
 * Checks the lookup tables for run speeds, swing shifts and animation durations. A direction in
 * them is a share of a full turn: 0 is forwards, 0.5 backwards, 0.25 and 0.75 the two sides. The
 * run speeds are read once the start scene is loaded and the tables are initialised, in that
 * order, while the row tests build their own rows by hand or from XML. Expected numbers are
 * written out as literals, so a changed table value shows up as a failure.
 */
#include <gtest/gtest.h>

#include "core/diagnostics/NotImplementedException.h"
#include "core/session/StartScene.h"
#include "core/util/GameSerializer.h"
#include "match/character/animation/AnimationCustomTables.h"
#include "match/character/animation/AnimationUtils.h"
#include "support/TestRig.h"

using namespace AnimationCustomTables;

TEST(AnimationCustomTables, EveryRunHasItsRowOfSpeeds) {
    engine::TestRig rig;
    LoadStartScene();
    TryInitAnimationCustomTables();

    using enum MovementState;
    const struct {
        MovementState state;
        float forwards, sideways, backwards;
    } runs[] = {{CrossStep, 2, 2.1f, 1.7f},      {CrossStep2, 2.2f, 2.2f, 1.9f}, {Shuffle, 1.5f, 1.6f, 1.4f},
                {ShuffleWide, 2.5f, 2.6f, 2.2f}, {Adjust, 0.9f, 0.9f, 0.8f},     {Sprint, 4.8f, 4.7f, 4.2f},
                {Walk, 1.7f, 1.7f, 1.7f}};
    for (const auto& run : runs) {
        SCOPED_TRACE(engine::EnumName(run.state));
        const StateInfo_DirectionalSpeed* row = GetStateInfoSpeedForMovementState(run.state);
        ASSERT_NE(row, nullptr);
        EXPECT_EQ(row->MaxAcceleration, 2);
        for (const auto& [direction, speed] :
             {std::pair(0.0f, run.forwards), {0.25f, run.sideways}, {0.5f, run.backwards}, {0.75f, run.sideways}}) {
            // The rows run about a third of a percent faster than the speeds listed above. For
            // CrossStep forwards 2 * 1.0033 is 2.0066, and anything from 2.0026 to 2.0106 passes.
            EXPECT_NEAR(row->GetSpeedInDirectionInterpolated(direction) / speed, 1.0033f, 0.002f);
        }
    }
    EXPECT_EQ(GetStateInfoSpeedForMovementState(Stop), nullptr);

    // CrossStep also has a speed row above, so the flag decides which kind of row a state gives.
    for (const MovementState oneShot :
         {Stop, TurnSprint, StopFromSprint, FreeTurnInMotion, AdjustmentSmash, CrossStep}) {
        EXPECT_TRUE(
            dynamic_cast<const StateInfo_DistanceAndTime*>(GetStateInfoForMovementState(oneShot, /*isOneShot*/ true)));
    }
}

TEST(StateInfo_DirectionalSpeed, SpeedsWrapAroundTheTurn) {
    const StateInfo_DirectionalSpeed row("run", 1, 4, {{0, 1}, {0.25f, 2}, {0.5f, 4}, {0.75f, 8}});
    // The last key blends back into the first: 0.875 lies halfway between 8 at 0.75 and 1 at a
    // full turn, which gives 4.5. A negative direction is not wrapped: -0.3 gives the speed at 0,
    // whereas 0.7 would give 7.2.
    const std::pair<float, float> cases[] = {{0.125f, 1.5f}, {0.5f, 4}, {0.875f, 4.5f}, {1, 1}, {-0.3f, 1}};
    for (const auto& [direction, speed] : cases)
        EXPECT_EQ(row.GetSpeedInDirectionInterpolated(direction), speed) << direction;
}

TEST(StateInfo_DirectionalSpeed, ARowIsReadAsItStands) {
    // MaxAcceleration is left out and an unknown element is put in: the first must read as 0 and
    // the second must not stop the reading.
    const auto rows = GameSerializer::DeserializeFromXMLString<std::vector<StateInfo_DirectionalSpeed>>(R"(
        <ArrayOfStateInfo_DirectionalSpeed><StateInfo_DirectionalSpeed>
          <Name>run</Name><NameHash>-5</NameHash><Quantazation>1</Quantazation><Unknown/>
          <DirectionToSpeed><KeyValuePairOfSingleSingle><Key>0</Key><Value>2.5</Value></KeyValuePairOfSingleSingle></DirectionToSpeed>
        </StateInfo_DirectionalSpeed></ArrayOfStateInfo_DirectionalSpeed>)");
    const StateInfo_DirectionalSpeed& row = rows.value().at(0);
    EXPECT_EQ(row.MaxAcceleration, 0);
    EXPECT_EQ(row.ToString(), "run\ndir: 0 speed: 2.5");
    // The same row twice means the same key twice, which is refused instead of one row replacing
    // the other.
    EXPECT_THROW(StateInfo_DirectionalSpeed::ListToDictionary(std::vector{row, row}), engine::Exception);
}

TEST(AnimationCustomTables, TwoStateSwingsExistOnlyInSomeDirections) {
    using enum AdjustmentShotTypes;
    const auto shift = [](float direction, AdjustmentShotTypes type) {
        return GetAsjutmentShotAnimationShiftInDirectionInterpolated(direction, ShotHandTypes::Backhand, type);
    };
    EXPECT_EQ(shift(0.375f, AdjustmentTopspin), glm::vec3(0));
    EXPECT_EQ(shift(0.3125f, AdjustmentTopspin), glm::vec3(0.165f, 0, 0.63f));
    EXPECT_EQ(shift(1, AdjustmentTopspin), shift(0, AdjustmentTopspin));
    // A direction without a swing throws for the smash, while the topspin above answers 0.375 with
    // a zero shift. Callers cannot rely on one kind of answer.
    EXPECT_THROW(shift(0.51f, AdjustmentSmash), NotImplementedException);
    EXPECT_THROW(shift(0.5f, Topspin), NotImplementedException);
}

TEST(AnimationCustomTables, WhatIsOutsideTheTablesHasAnAnswerOrAnError) {
    EXPECT_FLOAT_EQ(GetTurnSprintBlendTreeDurationInDirectionInterpolated(0.9375f), 0.38f);
    EXPECT_EQ(GetTurnSprintBlendTreeDurationInDirectionInterpolated(1), 0.5f);
    EXPECT_EQ(GetShotAnimationDuration(AdjustmentShotTypes::Volley, ShotHandTypes::None), 0.45f);
    // A state that is no swing gets the neutral factor 1, so it can be multiplied in without a
    // check.
    EXPECT_EQ(ShotMovementStateSpeed(MovementState::Sprint), 1);
    EXPECT_THROW(GetShotAnimationDuration(AdjustmentShotTypes{30}, ShotHandTypes::Forehand), engine::Exception);
}
