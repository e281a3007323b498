#include <gtest/gtest.h>

#include "devtools/motion/StatePlayer.h"
#include "engine/animation/Animator.h"
#include "engine/math/Math.h"
#include "match/character/model/Racket.h"
#include "support/TestRig.h"

using namespace engine;
using enum MovementState;

namespace {

/// The real clips as they are drawn, every picture just before the end of the last step.
class ShownPlayer : public testing::Test {
protected:
    ShownPlayer() {
        Time().SetShownBetweenSteps(true);
        rig.Tick(0.019999);
    }

    TestRig rig;
    StatePlayer& player = StatePlayer::Create();
};

}  // namespace

TEST_F(ShownPlayer, ATopspinIsSeenToMeetBallsOfAnyHeightWhileTheGameSeesThePlainClip) {
    for (const MovementState swing : {TopspinForehandShot, TopspinBackhandShot}) {
        for (const float height : {0.3f, 0.6f, 1.3f, 1.7f}) {
            SCOPED_TRACE(testing::Message() << EnumName(swing) << " " << height);
            player.Place({});
            player.Play(swing, {.BallHeight = height});
            rig.Frames(32);
            rig.Tick(0.01);  // the contact lies halfway through a step

            const glm::vec3 shown = player.HeldRacket().Transform().Shown().Apply(Racket::LocalCenter);
            EXPECT_NEAR(shown.y, height, 0.08f);
            EXPECT_NEAR(player.HeldRacket().RacketCenter().y, 0.95f, 0.12f);
            rig.Tick(0.01);
        }
    }
}

TEST_F(ShownPlayer, HipsNeverWhipRoundInAFadeOutOfASprint) {
    const Transform& hips = player.Animator().BoneTransform(Bone::Hips);
    float fastest = 0;
    for (int sector = 0; sector < 16; ++sector) {
        for (const MovementState next : {Ready, Shuffle, TopspinForehandShot, TopspinBackhandShot}) {
            const float direction = static_cast<float>(sector) / 16;
            player.Place({});
            player.Play(Sprint, {.Direction = direction});
            rig.Frames(10 + sector);
            player.Play(next, {.Direction = direction, .FadeSeconds = 0.3f});
            for (int step = 0; step < 20; ++step) {
                const glm::quat before = hips.ShownRotation();
                rig.Frames(1);
                fastest = Max(fastest, Angle(before, hips.ShownRotation()));
            }
        }
    }
    EXPECT_LT(fastest, 20);
}

TEST_F(ShownPlayer, NoFootSinksIntoTheCourtInAMixtureOrAFade) {
    float lowest = 1;
    for (int sector = 0; sector < 16; ++sector) {
        player.Place({});
        for (const MovementState state : {TurnSprint, Sprint, TopspinForehandShot, CrossStep2, Ready}) {
            player.Play(state, {.Direction = static_cast<float>(sector) / 16, .FadeSeconds = 0.2f});
            for (int step = 0; step < 20 + sector; ++step) {
                rig.Frames(1);
                for (const Bone toes : {Bone::LeftToes, Bone::RightToes}) {
                    lowest = Min(lowest, player.Animator().BoneTransform(toes).ShownPosition().y);
                }
            }
        }
    }
    EXPECT_GT(lowest, 0.02f);
}
