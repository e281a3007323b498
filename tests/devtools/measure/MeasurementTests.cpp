#include <gtest/gtest.h>

#include <cstdio>

#include "devtools/measure/AnimationMeasurmentController.h"
#include "devtools/measure/AutoAdjustmetTest.h"
#include "devtools/motion/StatePlayer.h"
#include "engine/scene/Scene.h"
#include "match/character/model/Racket.h"
#include "support/PlayerRig.h"

namespace {

struct ReturnRig : engine::TestRig {
    ReturnRig() {
        Test.BallStartPoint = &Marker("Start", {0, 0, 10});
        Test.BallEndPoint = &Marker("End", {0, 0, -12});
        Test.CharacterPoint = &Marker("Character", {3, 0, -8});
        Test.BallReturnPoint = &Marker("Return", {5, 0, 0});
        Test.AdjustmentShotType = AdjustmentShotTypes::Topspin;
    }

    engine::SceneObject& Marker(std::string name, glm::vec3 position) {
        engine::SceneObject& marker = Create(std::move(name));
        marker.Transform().SetPosition(position);
        return marker;
    }

    AutoAdjustmetTest& Test = Create("Test").Add<AutoAdjustmetTest>();
};

}  // namespace

TEST(AutoAdjustmetTest, TheShortestWayMissesByWhatTheSwingReachesForward) {
    ReturnRig rig;
    for (const ShotHandTypes hand : {ShotHandTypes::Forehand, ShotHandTypes::Backhand}) {
        rig.Test.SetProjectionReturnPoint();
        EXPECT_EQ(rig.Test.BallReturnPoint->Transform().Position(), glm::vec3(0, 0, -8));
        EXPECT_NEAR(rig.Test.GetTrajectoryErrorDistance(hand), 0, 1e-4f);
        const glm::vec3 right = rig.Test.StandPoint(hand);

        rig.Test.SetMinimumMotionReturnPoint();
        const glm::vec3 nearest = rig.Test.StandPoint(hand);
        EXPECT_NEAR(nearest.z, -8, 1e-4f);
        EXPECT_NEAR(nearest.x, right.x, 1e-4f);
        EXPECT_NEAR(rig.Test.GetTrajectoryErrorDistance(hand), glm::distance(nearest, right), 1e-4f);
        EXPECT_LE(rig.Test.GetCharacterMoveDistance(hand), glm::distance(glm::vec3(3, 0, -8), right));
    }
}

TEST(AutoAdjustmetTest, ABallThatGoesNowhereIsReturnedThere) {
    ReturnRig rig;
    rig.Test.BallEndPoint->Transform().SetPosition({0, 0, 10});
    rig.Test.SetProjectionReturnPoint();
    EXPECT_EQ(rig.Test.BallReturnPoint->Transform().Position(), glm::vec3(0, 0, 10));
}

TEST(AnimationMeasurement, AWalkIsAsFastAsTheTablePromises) {
    PlayerRig rig;
    rig.Run("start --scene animation-measurement\nwait 1\npanel Animations \"Walk to and fro\"\nwait 2");
    const std::string measured = engine::Scenes::Find<AnimationMeasurmentController>()->Measured();
    float promised = 0, actual = 0;
    ASSERT_EQ(std::sscanf(measured.c_str(), "Desired Speed: %f Current Speed: %f", &promised, &actual), 2) << measured;
    EXPECT_GT(promised, 1);
    EXPECT_NEAR(actual, promised, 0.05f);
}

TEST(SwingTests, AHigherBallLiftsTheRacket) {
    PlayerRig rig;
    rig.Run("start --scene swing-tests\nwait 1\npanel \"Swings and clothes\" \"The whole offset at once\"\nwait 2");
    const float low = engine::Scenes::Find<StatePlayer>()->HeldRacket().RacketCenter().y;
    rig.Run("panel \"Swings and clothes\" Height 1\nwait 0.1");
    EXPECT_GT(engine::Scenes::Find<StatePlayer>()->HeldRacket().RacketCenter().y, low + 0.5f);
}
