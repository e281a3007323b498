#include <gmock/gmock.h>

#include "devtools/match/MovementPanels.h"
#include "support/TestRally.h"

TEST(MovementPanels, ADeveloperChoosesTheReturnAndReadsWhatTheBodyDoes) {
    TestRally rally;
    MovementRulesPanel rules;
    MovementPanel movement;
    movement.SetShown(true);

    rules.Swing.Set(static_cast<int>(AdjustmentShotTypes::Slice));
    rules.ReturnHeight.Enter("0.9");
    const auto plan = rally.PlanAgainst({.Power = 0.5f});
    EXPECT_EQ(plan->AdjustmentPoint->AdjustmentShotType, AdjustmentShotTypes::Slice);
    EXPECT_NEAR(plan->BallPosAtReturnPoint.y, 0.9f, 0.01f);

    rally.Steps(2);
    movement.Update();
    EXPECT_THAT(movement.Motion.Text, testing::StartsWith("Response"));
    EXPECT_THAT(movement.LastReturn.Text, testing::HasSubstr("From: TopPlayer"));
}
