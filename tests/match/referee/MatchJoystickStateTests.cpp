/*
 * Feeds hand-made pad readings to MatchJoystickState frame by frame and checks stick smoothing,
 * button phases, and that an input held through a shot must be released before it counts again.
 */
#include "match/referee/MatchJoystickState.h"

#include "support/TestRig.h"
#include "support/VectorMatchers.h"

using enum MatchJoystickState::ButtonState;

TEST(MatchJoystickState, AStickFollowsAtItsSensitivity) {
    engine::TestRig rig;
    rig.Frames(1, 0.02);
    MatchJoystickState pad;

    // Sensitivity 5 over a 0.02 s frame moves the stick by 0.1, still too little to count as
    // biased.
    pad.Update({.LeftStick = {0, 1}}, 5);
    EXPECT_THAT(pad.MotionStickState.StickBiasDelta, IsNear2(0, 0.1f));
    EXPECT_FALSE(pad.MotionStickState.IsStickBiased());

    // Sensitivity 0 skips the smoothing, so the stick is at its full reading at once.
    pad.Update({.LeftStick = {0, 1}}, 0);
    EXPECT_THAT(pad.MotionStickState.WorldStickDirection(), IsNear(0, 0, 1));
}

TEST(MatchJoystickState, AButtonGoesThroughItsPhases) {
    MatchJoystickState pad;
    std::vector<MatchJoystickState::ButtonState> phases;
    // A one-frame press ends without an Up, and a press right after an Up resumes as Hold, not
    // Down.
    for (const bool isPressed : {true, false, true, true, false, true, false, false}) {
        pad.Update({.RT = isPressed}, 0);
        phases.push_back(pad.RTState);
    }
    EXPECT_THAT(phases, testing::ElementsAre(Down, Unpressed, Down, Hold, Up, Hold, Up, Unpressed));
}

TEST(MatchJoystickState, WhatIsHeldThroughAStrokeMustBeLetGoFirst) {
    MatchJoystickState pad;
    const auto frame = [&](bool isHeld, GameStates state) {
        pad.Update({.RightStick = {isHeld ? 1 : 0, 0}, .RB = isHeld}, 0);
        pad.UpdateCharacterJoystickState(state);
        EXPECT_EQ(pad.IsSwipeShotInputWasReleasedAfterShot, pad.IsTapShotInputWasReleasedAfterShot);
        EXPECT_EQ(pad.CurrentSwipeShotSimulationState, isHeld);
        return pad.IsTapShotInputWasReleasedAfterShot;
    };
    EXPECT_TRUE(frame(true, GameStates::PrepareReturnShot));
    EXPECT_FALSE(frame(true, GameStates::Shot));
    EXPECT_FALSE(frame(true, GameStates::RecoveryMovement));
    EXPECT_TRUE(frame(false, GameStates::RecoveryMovement));
    EXPECT_TRUE(pad.PreviousSwipeShotSimulationState);
}
