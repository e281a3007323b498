#include <gtest/gtest.h>

#include <map>

#include "app/Exhibition.h"
#include "core/session/Grid.h"
#include "devtools/match/MatchWatcher.h"
#include "devtools/motion/StatePlayer.h"
#include "engine/animation/Animator.h"
#include "engine/math/Math.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterEquipment.h"
#include "match/character/model/Racket.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "support/GameRig.h"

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

/// In a real match, where runs end early or late and balls are scraped off the ground.
TEST(ShownSwing, TheStringsMeetTheBall) {
    constexpr float StringsRadius = 0.1f, Tolerance = 0.1f;
    GameRig rig;
    Time().SetShownBetweenSteps(true);
    rig.Tick(0.019999);  // from now on every picture is just before the end of a step
    Exhibition::Prepare();
    Exhibition::Start(Exhibition::Describe(/*seed*/ 2), Exhibition::Agents);

    std::map<PlayerCourtSides, std::vector<glm::vec3>> ways;  // from the ball to the strings' centre
    int strokes = 0, met = 0;
    const Connection strikes = CharacterGameBehaviour::HitBall_E.Connect([&](const HitBallEventArgs& hit) {
        if (hit.IsServeHit) return;

        // The ball passes the strings a little before the step that finds it there.
        const std::vector<glm::vec3>& way = ways[hit.ShotFromSide];
        glm::vec3 meeting = way.back();
        for (std::size_t i = way.size() - 1; i + 5 > way.size(); --i) {
            const glm::vec3 before = way[i - 1], after = way[i];
            if (before.z * after.z < 0) meeting = glm::mix(before, after, before.z / (before.z - after.z));
        }
        ++strokes;
        met += glm::length(glm::vec2(meeting)) < StringsRadius + Tolerance;
    });
    const MatchWatcher watcher;
    while (!watcher.HasMatchEnded()) {
        rig.Tick(Clock::Step);
        for (const auto& player : {Grid::JDG->BottomPlayer, Grid::JDG->TopPlayer}) {
            if (!player || !Grid::BM->BallComponent()) continue;
            const Placement racket = player->Equipment()->CurrentRacquet()->Transform().Shown();
            ways[player->CourtSide()].push_back(racket.Apply(Racket::LocalCenter) -
                                                Grid::BM->BallComponent()->Position());
        }
    }
    EXPECT_GT(strokes, 30);
    EXPECT_GT(met, 0.95f * strokes);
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
