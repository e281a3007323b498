#include <gtest/gtest.h>

#include "engine/animation/PoseTrack.h"
#include "engine/animation/Puppet.h"
#include "engine/animation/ShownPose.h"
#include "engine/math/Math.h"

using namespace engine;

namespace {

class ShownPoseTest : public testing::Test {
protected:
    /// From now on every picture lies just before the end of the last step.
    ShownPoseTest() {
        Time().SetShownBetweenSteps(true);
        rig.Tick(0.019999);
    }

    TestRig rig;
};

AnimatorState Holding(std::string_view name, const Pose& pose, glm::vec2 way = {}) {
    return Puppet::State(name, Puppet::Clip(pose, 1, way));
}

}  // namespace

TEST_F(ShownPoseTest, ACutIsSeenByTheGameAtOnceAndDiesAwayInThePicture) {
    Puppet puppet(rig, Puppet::Controller({Holding("right", Puppet::Standing(20))}));
    rig.Frames(2);

    puppet.FadeTo("right");
    rig.Frames(1);
    EXPECT_NEAR(puppet.HeadYaw(), 20, 0.01f);
    EXPECT_NEAR(puppet.ShownHeadYaw(), 4, 0.1f);

    rig.Frames(4);
    EXPECT_NEAR(puppet.ShownHeadYaw(), 20, 0.01f);
}

TEST_F(ShownPoseTest, APlacedBodyIsNeverShownBetweenItsPlaces) {
    const glm::vec3 farPlace{10, 0, 0};
    AnimatorState waiting = Puppet::State("waiting");
    waiting.Motions[0].Events = {{"place", 0.1f}};
    Puppet puppet(rig, Puppet::Controller({waiting, Holding("right", Puppet::Standing(20))}));
    puppet->BindEvent("place", [&] {
        puppet.Root().SetPosition(farPlace);
        puppet.FadeTo("right");
        puppet->Update(0);
    });
    puppet.FadeTo("waiting");

    for (int picture = 0; picture < 50; ++picture) {
        rig.Tick(0.004);
        const bool isPlaced = puppet.IsIn("right");
        const Transform& foot = puppet->BoneTransform(Bone::LeftFoot);
        EXPECT_EQ(puppet.Root().ShownPosition(), isPlaced ? farPlace : glm::vec3(0));
        EXPECT_NEAR(puppet.ShownHeadYaw(), isPlaced ? 20 : 0, 0.01f);
        EXPECT_NEAR(glm::distance(foot.ShownPosition(), foot.Position()), 0, 1e-4f);
    }
    EXPECT_TRUE(puppet.IsIn("right"));
}

TEST_F(ShownPoseTest, PlantedFeetStayDuringAFadeAndThenStepOneAfterTheOther) {
    Pose aside = Puppet::Standing();
    aside.Hips.x = 0.2f;
    Puppet puppet(rig, Puppet::Controller({Holding("aside", aside)}));
    const Transform& left = puppet->BoneTransform(Bone::LeftFoot);
    const Transform& right = puppet->BoneTransform(Bone::RightFoot);
    rig.Frames(2);
    const glm::vec3 leftSpot = left.Position(), rightSpot = right.Position();

    puppet.FadeTo("aside", 0.2f);
    rig.Frames(10);
    EXPECT_NEAR(left.Position().x, leftSpot.x + 0.2f, 1e-4f);
    EXPECT_NEAR(glm::distance(left.ShownPosition(), leftSpot), 0, 0.002f);

    rig.Frames(4);
    EXPECT_GT(left.ShownPosition().y, leftSpot.y + 0.04f);
    EXPECT_NEAR(glm::distance(right.ShownPosition(), rightSpot), 0, 0.002f);

    rig.Frames(20);
    EXPECT_NEAR(glm::distance(left.ShownPosition(), left.Position()), 0, 0.002f);
    EXPECT_NEAR(glm::distance(right.ShownPosition(), right.Position()), 0, 0.002f);
}

TEST_F(ShownPoseTest, WhoeverIsOutOfBreathLeansOnTheKneesInThePictureOnly) {
    Puppet puppet(rig, Puppet::Controller({}));
    const Transform &head = puppet->BoneTransform(Bone::Head), &hand = puppet->BoneTransform(Bone::LeftHand),
                    &knee = puppet->BoneTransform(Bone::LeftLowerLeg);
    rig.Frames(2);
    const glm::vec3 before = head.Position();

    puppet->Shown().SetBreath(ShownPose::Breath::Gone);
    rig.Frames(30);
    EXPECT_EQ(head.Position(), before);
    EXPECT_LT(head.ShownPosition().y, before.y - 0.2f);
    EXPECT_LT(glm::distance(hand.ShownPosition(), knee.ShownPosition()), 0.2f);

    puppet->Shown().SetBreath(ShownPose::Breath::Easy);
    rig.Frames(15);
    EXPECT_NEAR(glm::distance(head.ShownPosition(), before), 0, 0.001f);
}

TEST_F(ShownPoseTest, WhoeverOverreachesLeansAsideForAMomentAndKeepsTheFeetOnTheGround) {
    Puppet puppet(rig, Puppet::Controller({}));
    const Transform &head = puppet->BoneTransform(Bone::Head), &foot = puppet->BoneTransform(Bone::LeftFoot);
    rig.Frames(2);

    for (const float side : {1.0f, -1.0f}) {
        puppet->Shown().Overreach(side);
        rig.Frames(12);
        EXPECT_GT(side * (head.ShownPosition().x - head.Position().x), 0.3f);
        EXPECT_NEAR(glm::distance(foot.ShownPosition(), foot.Position()), 0, 0.01f);

        rig.Frames(30);
        EXPECT_NEAR(glm::distance(head.ShownPosition(), head.Position()), 0, 0.001f);
    }
}

TEST_F(ShownPoseTest, ALungeIsLowAndLongAtTheStrokeAndLeavesTheRacketAtTheBall) {
    Puppet puppet(rig, Puppet::Controller({}));
    const Transform &hips = puppet->BoneTransform(Bone::Hips), &hand = puppet->BoneTransform(Bone::RightHand);
    rig.Frames(2);

    for (const auto& [side, trailingFoot] : {std::pair{1.0f, Bone::LeftFoot}, {-1.0f, Bone::RightFoot}}) {
        SCOPED_TRACE(side);
        const Transform& foot = puppet->BoneTransform(trailingFoot);
        puppet->Shown().Lunge(side);
        rig.Frames(static_cast<int>(std::lround(ShownPose::LungeSeconds / Clock::Step)));
        EXPECT_LT(hips.ShownPosition().y, hips.Position().y - 0.15f);
        EXPECT_GT(side * (foot.Position().x - foot.ShownPosition().x), 0.3f);
        EXPECT_NEAR(glm::distance(hand.ShownPosition(), hand.Position()), 0, 0.01f);
        EXPECT_LT(Angle(hand.ShownRotation(), hand.Rotation()), 1);

        rig.Frames(40);
        EXPECT_NEAR(glm::distance(hips.ShownPosition(), hips.Position()), 0, 0.001f);
    }
}

TEST_F(ShownPoseTest, ARacketIsKeptBackInThePictureAndSinksOrSwingsAfterAll) {
    constexpr float DegreesInAStep = 2;
    std::vector<Pose> way(100, Puppet::Standing());
    for (std::size_t i = 0; i < way.size(); ++i) {
        way[i][Bone::Chest] = Euler(0, -DegreesInAStep * static_cast<float>(i), 0);
    }
    Puppet puppet(rig, Puppet::Controller({Puppet::State("swing", {std::make_shared<PoseTrack>(way), 2})}));
    const Transform &hand = puppet->BoneTransform(Bone::RightHand), &foot = puppet->BoneTransform(Bone::RightFoot);
    const auto behind = [&] { return Angle(hand.ShownRotation(), hand.Rotation()); };

    for (const std::optional<float> secondsToBall : {std::optional<float>(), {0.1f}, {0.0f}}) {
        SCOPED_TRACE(secondsToBall.value_or(-1));
        puppet.FadeTo("swing");
        rig.Frames(10);
        for (int step = 0; step < 20; ++step) {
            puppet->Shown().Swing().KeepBack({3, 1, -1});
            rig.Frames(1);
        }
        EXPECT_NEAR(behind(), 20 * DegreesInAStep, 2 * DegreesInAStep);
        EXPECT_NEAR(glm::distance(foot.ShownPosition(), foot.Position()), 0, 0.005f);
        EXPECT_GT(puppet.ShownHeadYaw(), 40);  // the ball is on the right

        if (secondsToBall) puppet->Shown().Swing().GoOn(*secondsToBall);
        float fastest = 0;
        for (int step = 0; step < (secondsToBall ? 5 : 55); ++step) {
            const glm::quat before = hand.ShownRotation();
            rig.Frames(1);
            fastest = Max(fastest, Angle(before, hand.ShownRotation()));
        }
        EXPECT_NEAR(behind(), 0, 0.1f);
        EXPECT_LT(fastest, 20);
    }
}

TEST_F(ShownPoseTest, ABendShiftsThePointAtItsMomentInThePictureOnly) {
    Puppet puppet(rig, Puppet::Controller({Puppet::State("swing")}));
    const glm::vec3 point{0, -0.4f, 0};
    const Transform& hand = puppet->BoneTransform(Bone::RightHand);
    const glm::vec3 plain = hand.TransformPoint(point);
    const auto shownLift = [&] { return hand.Shown().Apply(point) - plain; };

    for (const glm::vec3& shift : {glm::vec3(0, 0.4f, 0), {0, -0.3f, 0}, {-0.15f, 0.1f, 0}}) {
        SCOPED_TRACE(shift.y);
        puppet.FadeTo("swing");
        puppet->Shown().SetBend({{NameIdOf("swing"), 0.5f, point, shift}});
        rig.Frames(10);
        EXPECT_NEAR(glm::length(shownLift()), 0, 0.002f);

        rig.Frames(15);
        EXPECT_NEAR(glm::distance(shownLift(), shift), 0, 0.02f);
        EXPECT_NEAR(glm::distance(hand.TransformPoint(point), plain), 0, 1e-5f);

        rig.Frames(15);
        EXPECT_NEAR(glm::length(shownLift()), 0, 0.002f);
    }
}
