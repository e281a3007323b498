#include <gtest/gtest.h>

#include "match/character/motion/ShotSpeedController.h"

using enum MovementState;

TEST(ShotSpeedController, AnEarlyTopspinTakesItsTimeAndWaitsTheRest) {
    ShotSpeedController controller;
    EXPECT_NEAR(controller.SlowdownShotAnimation(0.30f, TopspinForehandShot), 0.1325f, 0.001f);
    EXPECT_NEAR(controller.GetSpeedCurveForShotMovement(TopspinForehandShot).Evaluate(0.3f), 0.722f, 0.001f);

    EXPECT_EQ(controller.SlowdownShotAnimation(0.05f, TopspinForehandShot), 0.05f);
    EXPECT_EQ(controller.GetSpeedCurveForShotMovement(TopspinForehandShot).Evaluate(0.3f), 1);
}

TEST(ShotSpeedController, NoBackswingIsSlowerThanSevenTenths) {
    ShotSpeedController controller;
    EXPECT_GT(controller.SlowdownShotAnimation(3, TopspinBackhandShot), 2);
    EXPECT_NEAR(1.5f * controller.GetSpeedCurveForShotMovement(TopspinBackhandShot).Evaluate(0.3f), 0.7f, 1e-4f);
}

TEST(ShotSpeedController, ASmashWaitsAllOfIt) {
    EXPECT_EQ(ShotSpeedController().SlowdownShotAnimation(0.6f, Smash), 0.6f);
}
