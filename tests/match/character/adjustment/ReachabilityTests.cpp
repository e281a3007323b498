#include <gtest/gtest.h>

#include "match/character/adjustment/Reachability.h"

using AutoAdjustment::Reachability;
using enum AdjustmentShotTypes;
using Span = AdjustmentTimeSpanTypes;

namespace {

class ReachabilityTest : public testing::Test {
protected:
    ReachabilityTest() { args.CharacterSpeedModifier = 1; }

    AdjustmentReachabilityParametrs Ask(glm::vec2 way, float ballTime, AdjustmentShotTypes swing = Topspin,
                                        DirectionChange change = DirectionChange::None, bool isBeforeBounce = false) {
        return Reachability(args, PlayerCourtSides::BottomPlayer, /*characterSpeed*/ 6)
            .CanReachDestinationInTime({args.CurrentCharacterPos_XZPlane + glm::vec3(way.x, 0, way.y), ballTime, swing,
                                        ShotHandTypes::Forehand, change, /*IsSideOnly*/ false, isBeforeBounce});
    }

    AdjustmentCalculationArgs args{{0, 1, 11}, {3, 0, -8}, {0, 0, -12}};
};

}  // namespace

TEST_F(ReachabilityTest, FourMetresSidewaysLeaveAQuarterOfASecond) {
    const auto reach = Ask({4, 0}, 1.6f);
    EXPECT_EQ(reach.TimeSpanType, Span::Perfect);
    EXPECT_TRUE(reach.CanReachDestinationInTime);
    EXPECT_EQ(reach.TimeBuffer, 0.05f);
    EXPECT_NEAR(reach.MoveTime, 0.90f, 1e-4f);
    EXPECT_NEAR(reach.ExtraTime, 0.233f, 1e-3f);
    EXPECT_NEAR(reach.DesiredSpeed, 4.44f, 0.01f);

    EXPECT_EQ(Ask({4, 0}, 1.6f, Topspin, DirectionChange::FastToRight).TimeSpanType, Span::NotEnough);
}

TEST_F(ReachabilityTest, ADifficultSwingIsNeverComfortable) {
    const auto reach = Ask({4, 0}, 1.6f, Difficult_Swing);
    EXPECT_EQ(reach.TimeSpanType, Span::Barely);
    EXPECT_FALSE(reach.CanReachDestinationInTime);
}

TEST_F(ReachabilityTest, TheTimeToReadALobCountsOnlyOnItsSideOfTheBounce) {
    args.AfterBounceAdjustmentGameplayDelay = 0.6f;
    EXPECT_EQ(Ask({4, 0}, 1.6f).TimeSpanType, Span::NotEnough);
    EXPECT_EQ(Ask({4, 0}, 1.6f, Topspin, DirectionChange::None, /*isBeforeBounce*/ true).TimeSpanType, Span::Perfect);
}

TEST_F(ReachabilityTest, TirednessAndBackpedalingSlowOnlyLongRuns) {
    args.CharacterSpeedModifier = 0.5f;
    EXPECT_FLOAT_EQ(Ask({3, 0}, 3).ModifiedCharacterSpeed, 3);
    EXPECT_FLOAT_EQ(Ask({0, -3}, 3).ModifiedCharacterSpeed, 2.4f);
    EXPECT_FLOAT_EQ(Ask({0, -1.8f}, 3).ModifiedCharacterSpeed, 6);
    EXPECT_FLOAT_EQ(Ask({1.2f, 0}, 3, Topspin, DirectionChange::None, true).ModifiedCharacterSpeed, 4.8f);
}
