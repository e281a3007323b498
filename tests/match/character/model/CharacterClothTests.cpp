#include <gtest/gtest.h>

#include "devtools/motion/StatePlayer.h"
#include "engine/math/Math.h"
#include "match/character/model/CharacterBody.h"
#include "support/GameRig.h"

namespace {

class SwingingCloth : public testing::Test {
protected:
    SwingingCloth() {
        engine::Time().SetShownBetweenSteps(true);
        rig.Tick(0.019999);
    }

    const engine::Transform& Bone(const std::string& name) {
        return player.Body().Object().FindBelow(name)->Transform();
    }

    /// The widest swing of a bone in the next frames, in degrees.
    float Swing(const std::string& name, int frames) {
        float widest = 0;
        for (int frame = 0; frame < frames; ++frame) {
            rig.Frames(1);
            widest = engine::Max(widest, engine::Angle(Bone(name).ShownLocal().Rotation, Bone(name).LocalRotation()));
        }
        return widest;
    }

    GameRig rig;
    StatePlayer& player = StatePlayer::Create(BodyTypes::WomenBrunette);
};

TEST_F(SwingingCloth, SkirtAndHairSwingInThePictureOnlyAndComeToRest) {
    for (const char* name : {"hair", "skirt_back.L"}) {
        const glm::quat plain = Bone(name).LocalRotation();
        player.Play(MovementState::Sprint, {});
        EXPECT_GT(Swing(name, 50), 10) << name;
        EXPECT_EQ(Bone(name).LocalRotation(), plain);

        player.Play(MovementState::Empty, {});
        rig.Frames(150);
        const glm::vec3 tip = Bone(std::string(name) + "_tip").ShownPosition();
        rig.Frames(5);
        EXPECT_LT(glm::distance(Bone(std::string(name) + "_tip").ShownPosition(), tip), 0.001f) << name;
    }
}

TEST_F(SwingingCloth, TheHemStaysOutOfItsThigh) {
    for (const MovementState state : {MovementState::Sprint, MovementState::LowVolleyForehand, MovementState::Smash}) {
        player.Play(state, {});
        for (int frame = 0; frame < 70; ++frame) {
            rig.Frames(1);
            const auto [hip, knee, radius] = player.Body().LegColliders().front();
            for (const char* tip : {"skirt_front.L_tip", "skirt_side.L_tip", "skirt_back.L_tip"}) {
                const glm::vec3 aside = engine::ProjectOnPlane(Bone(tip).ShownPosition() - hip, knee - hip);
                ASSERT_GT(glm::length(aside), radius + 0.02f)
                    << engine::EnumName(state) << ", " << tip << " in frame " << frame;
            }
        }
    }
}

TEST_F(SwingingCloth, AResetHoldsItForTwoFramesAndMayFadeItInAndTheSwitchStopsIt) {
    player.Play(MovementState::Sprint, {});
    rig.Frames(50);
    const float free = Swing("hair", 50);

    player.Body().ResetClothSimulation(/*fadeIn*/ false);
    EXPECT_LT(Swing("hair", 1), 0.1f);
    EXPECT_GT(Swing("hair", 25), free / 2);

    player.Body().ResetClothSimulation(/*fadeIn*/ true);
    EXPECT_LT(Swing("hair", 15), free / 2);
    EXPECT_GT(Swing("hair", 100), free / 2);

    CharacterBody::IsUseClothSimulation = false;
    EXPECT_LT(Swing("hair", 25), 0.1f);
}

}  // namespace
