/*
 * Checks when the conditions that routines wait on become complete. The conditions listen to game
 * events from the moment they are constructed, so the tests create them first, then play the match
 * or raise an event by hand, and finally ask IsCompleted.
 */
#include "match/referee/WaitConditions.h"

#include <gtest/gtest.h>

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "engine/base/ArgumentException.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "match/referee/strike/ServeGame.h"
#include "support/EventLog.h"
#include "support/TestMatch.h"

using namespace YieldInstructions;

namespace {

// The routine writes through the pointer after it resumes, so the flag has to outlive the wait.
engine::Routine WaitForReturn(PlayerCourtSides receiver, bool* hasReturned) {
    WaitForHit strike(receiver);
    co_await strike;
    *hasReturned = true;
}

}  // namespace

TEST(WaitConditions, ARoutineSleepsThroughTheOtherSidesStrike) {
    TestMatch match({.IsPlayedByWalls = true});
    const PlayerCourtSides receiver = Invert(Grid::JDG->ServeSide());
    engine::EventLog strikes{CharacterGameBehaviour::HitBall_E};
    // None stands for either side here, so the serve alone completes anyStrike but not
    // receiversStrike.
    const WaitForHitOrGoal anyStrike(PlayerCourtSides::None), receiversStrike(receiver);
    bool hasReturned = false;
    engine::Runner::Start(WaitForReturn(receiver, &hasReturned));

    match.StepsUntil([&] { return strikes.Count() == 1; });
    EXPECT_TRUE(anyStrike.IsCompleted());
    EXPECT_FALSE(receiversStrike.IsCompleted());
    EXPECT_FALSE(hasReturned);

    match.StepsUntil([&] { return hasReturned; });
    EXPECT_EQ(Grid::JDG->LastShotFromSide(), receiver);
    EXPECT_TRUE(receiversStrike.IsCompleted());
}

TEST(WaitConditions, AFaultIsADecisionAndAnInterruptionIsNone) {
    TestMatch match;
    const WaitForGoal goal;
    const WaitForHitOrGoal end(PlayerCourtSides::TopPlayer);
    const WaitForNewServe serve;

    Grid::JDG->InterruptServe();
    // An interruption ends the wait for a hit or goal, yet it must not count as a goal. A fault,
    // won by None below, does.
    EXPECT_TRUE(end.IsCompleted());
    EXPECT_FALSE(serve.IsCompleted());
    match.SkipToNextServe();
    EXPECT_TRUE(serve.IsCompleted());
    EXPECT_FALSE(goal.IsCompleted());

    match.WinPoint(PlayerCourtSides::None);
    EXPECT_TRUE(goal.IsCompleted());
}

TEST(WaitConditions, AWaitListensOnlyWhileItWaitsAndAgainAfterAReset) {
    GameRig rig;
    {
        WaitForServeIdealPosition toss;
        ServeGame::ServeIdealPos_E.Raise();
        EXPECT_TRUE(toss.IsCompleted());
        // The condition stops listening as soon as it is complete. Reset hooks it up again, and
        // the end of the block must unhook it even though nothing was raised.
        EXPECT_FALSE(ServeGame::ServeIdealPos_E.HasListeners());

        toss.Reset();
        EXPECT_FALSE(toss.IsCompleted());
        EXPECT_TRUE(ServeGame::ServeIdealPos_E.HasListeners());
    }
    EXPECT_FALSE(ServeGame::ServeIdealPos_E.HasListeners());
}

TEST(WaitConditions, ARecoveryIsWaitedForOnOneSide) {
    GameRig rig;
    const WaitForRecoveryPoint top(PlayerCourtSides::TopPlayer), bottom(PlayerCourtSides::BottomPlayer);

    AnimatedMovementSystem::RecoveryPointForTopPlayer_E.Raise();

    EXPECT_TRUE(top.IsCompleted());
    EXPECT_FALSE(bottom.IsCompleted());
    // A recovery belongs to one side, so None is refused here instead of meaning either.
    EXPECT_THROW(WaitForRecoveryPoint{PlayerCourtSides::None}, engine::ArgumentException);
}
