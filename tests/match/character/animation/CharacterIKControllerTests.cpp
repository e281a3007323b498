/*
 * Tests how the inverse kinematics bends a swing so that the racket meets a ball higher or lower
 * than the animation does. The controller picks a parameter set and an amount from the ball's
 * height when a swing starts, and the executor applies bone offsets and extra root speed as the
 * animator updates. The tests follow that path from the choice of a set, through the racket's
 * height at contact, to the fading of the bend. The last ones cover the state that recordings
 * store, which can be applied to another body.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/util/IRecordPartSerializableExtentions.h"
#include "devtools/motion/StatePlayer.h"
#include "engine/animation/Animator.h"
#include "engine/math/Math.h"
#include "match/character/animation/AnimatorControllers.h"
#include "match/character/animation/MotionData.h"
#include "match/character/model/BaseCharacter.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/Racket.h"
#include "support/TestRig.h"

using namespace engine;
using enum MovementState;
using IKState = CharacterIKController::CharacterIKState;

namespace {

// The rig is declared before the player because members are built in that order and the player is
// created inside the running rig.
class CharacterIK : public testing::Test {
protected:
    static IKState StateOf(const CharacterIKController& controller) {
        IKState state;
        return controller.WriteCharacterIKState(state);
    }

    float RacketHeight() const { return player.HeldRacket().RacketCenter().y; }

    TestRig rig;
    StatePlayer& player = StatePlayer::Create();
};

}  // namespace

TEST_F(CharacterIK, TheFirstSetThatFitsTheHeightIsTaken) {
    const IKShotParams sets[] = {
        {.IsUpperShotBlend = true, .ShotMovement = LowVolleyForehand, .ShotHeightRange = {1, 2}},
        {.IsUpperShotBlend = true, .ShotMovement = QuickVolleyForehand, .ShotHeightRange = {1, 2}},
        {.IsUpperShotBlend = false, .ShotMovement = QuickVolleyForehand, .ShotHeightRange = {0.5f, 1.5f}}};
    CharacterIKController controller(sets);
    controller.Init(*player.Object().Get<BaseCharacter>());

    const struct {
        MovementState swing;
        float height;
        int set;
        // An upper set counts from the bottom of its range, a lower one from the top. Height 1.25
        // fits sets 1 and 2; the earlier wins with (1.25 - 1) / 1 = 0.25. Height 1 is not above
        // set 1's minimum, so set 2 takes it with (1.5 - 1) / 1 = 0.5. Beyond a range the amount
        // stops at 1, and a swing with an upper set alone keeps it with amount 0 for a low ball.
        float amount;
    } cases[] = {{QuickVolleyForehand, 1.25f, 1, 0.25f},
                 {QuickVolleyForehand, 3, 1, 1},
                 {QuickVolleyForehand, 1, 2, 0.5f},
                 {QuickVolleyForehand, 0.2f, 2, 1},
                 {LowVolleyForehand, 0.5f, 0, 0}};
    for (const auto& c : cases) {
        controller.OnShotAnimationStart(c.swing, {0, c.height, 0}, PlayerCourtSides::BottomPlayer);
        EXPECT_EQ(StateOf(controller), IKState(c.set, 0, c.amount)) << c.height;
    }

    // A swing without a set throws, and the set of the swing before must not stay active.
    EXPECT_THROW(controller.OnShotAnimationStart(OverheadBackhand, {}, PlayerCourtSides::BottomPlayer), Exception);
    EXPECT_EQ(StateOf(controller).IkParametersId, -1);
}

TEST_F(CharacterIK, AQuickVolleyMeetsHigherBalls) {
    // The ends of the reach are met within 5 cm; between them the blend is allowed to be less
    // exact.
    const std::pair<float, float> cases[] = {{1.1f, 0.05f}, {1.45f, 0.12f}, {1.8f, 0.05f}};
    for (const auto& [height, tolerance] : cases) {
        player.Place({});
        player.Play(QuickVolleyForehand, {.BallHeight = height});
        rig.Steps(20);
        EXPECT_NEAR(RacketHeight(), height, tolerance);
    }
}

TEST_F(CharacterIK, EverySwingThatBendsReachesBothEndsOfItsRange) {
    for (const MovementState swing : EnumValues<MovementState>()) {
        if (!CharacterIKController::IsShotMovementSupportIK(swing)) continue;

        int sets = 0;
        for (const IKShotParams& set : IKShotParams::All()) {
            if (set.ShotMovement != swing) continue;
            ++sets;
            // The far end of each set is the height at which its amount reaches 1: the maximum for
            // an upper set, the minimum for a lower one.
            const float height = set.IsUpperShotBlend ? set.ShotHeightRange.Max : set.ShotHeightRange.Min;
            player.Place({});
            player.Play(swing, {.BallHeight = height});
            // The racket has to be at the height at the moment of contact, so the contact time is
            // turned into whole steps.
            rig.Steps(RoundToInt(AnimatorControllers::Motions().StrokeOf(swing)->Contact / Clock::Step));
            EXPECT_NEAR(RacketHeight(), height, 0.1f) << EnumName(swing);
        }
        EXPECT_EQ(sets, 2) << EnumName(swing);
    }
}

TEST_F(CharacterIK, TheBendDiesAwayAfterTheSwingAndIsForgottenASecondLater) {
    // A second body plays the same swing without a ball height, so the distance between the
    // rackets is the bend alone.
    StatePlayer& plain = StatePlayer::Create();
    plain.Play(StretchVolleyForehand);
    player.Play(StretchVolleyForehand, {.BallHeight = 1.7f});

    rig.Steps(30);  // the end of the swing
    EXPECT_GT(glm::distance(player.HeldRacket().RacketCenter(), plain.HeldRacket().RacketCenter()), 0.2f);
    rig.Steps(16);
    EXPECT_NEAR(glm::distance(player.HeldRacket().RacketCenter(), plain.HeldRacket().RacketCenter()), 0, 1e-4f);
    // The bend is no longer visible after 16 steps, but its set is kept. After 51 steps, 1.02 s
    // past the swing, it is gone.
    EXPECT_NE(StateOf(player.IK()).IkParametersId, -1);
    rig.Steps(35);
    EXPECT_EQ(StateOf(player.IK()).IkParametersId, -1);
}

TEST_F(CharacterIK, TheWidestVolleysGetThreeMetresASecondMoreOnEitherSide) {
    for (const auto& [side, extra] :
         {std::pair(PlayerCourtSides::BottomPlayer, 3), {PlayerCourtSides::TopPlayer, -3}}) {
        StatePlayer& diver = StatePlayer::Create(BodyTypes::Player, side);
        diver.Play(DifficultStretchVolleyForehand);
        rig.Steps(4);
        for (int step = 5; step <= 20; ++step) {
            const float before = diver.Position().x;
            rig.Steps(1);
            // The animator's own velocity is taken off, which leaves the added speed. It is
            // sideways in the world and so changes sign with the side of the court.
            EXPECT_NEAR((diver.Position().x - before) / Clock::Step - diver.Animator().Velocity().x, extra, 0.001f);
        }
    }
}

TEST_F(CharacterIK, UpdatesWithoutTimeUseUpNeitherSpeedNorOffsets) {
    IKExecutor& executor = player.Body().IKExecutor();
    const Transform& chest = executor.GetBoneTransform(Bone::Chest);
    const glm::quat plain = chest.LocalRotation();
    executor.MovementAdditionalRootmotion = {3, 0, 0};
    executor.SetIKParametrs(Bone::Chest, {0, 30, 0});

    // An update of zero seconds must leave the pending speed and offset alone, however often it
    // comes.
    for (int update = 0; update < 100; ++update) player.Animator().Update(0);
    EXPECT_EQ(player.Position(), glm::vec3(0));
    EXPECT_LT(Angle(chest.LocalRotation(), plain), 1);

    rig.Steps(1);
    // 3 m/s over one step of 0.02 s is 0.06 m. Both values last for one step: the next one neither
    // moves the body further nor keeps the 30 degrees.
    EXPECT_FLOAT_EQ(player.Position().x, 0.06f);
    EXPECT_NEAR(Angle(chest.LocalRotation(), plain), 30, 1);

    rig.Steps(1);
    EXPECT_FLOAT_EQ(player.Position().x, 0.06f);
    EXPECT_LT(Angle(chest.LocalRotation(), plain), 1);
}

TEST_F(CharacterIK, ARecordedStateBendsAnotherBodyAlikeAndAnUnknownOneDoesNot) {
    StatePlayer& replayed = StatePlayer::Create();
    replayed.Play(QuickVolleyForehand);
    // The replayed body drops its own choice first, so whatever bend it shows comes from the
    // applied state.
    replayed.IK().Reset();
    player.Play(QuickVolleyForehand, {.BallHeight = 1.7f});
    const auto recorder = Engine::At(Phase::Recorder).Connect([&] {
        replayed.IK().ApplyCharacterIKState(StateOf(player.IK()));
        // The unknown ids follow the valid state on each step, so if they were not ignored they
        // would undo it.
        for (const int unknownId : {-7, 1000}) replayed.IK().ApplyCharacterIKState({unknownId, 0.3f, 1});
    });

    rig.Steps(20);
    EXPECT_GT(RacketHeight(), 1.5f);
    EXPECT_EQ(replayed.HeldRacket().RacketCenter(), player.HeldRacket().RacketCenter());
}

TEST(CharacterIKState, TakesEightBytes) {
    using namespace IRecordPartSerializableExtentions;
    // Four bytes hold the id, low byte first, and two 16-bit numbers hold the rest in 1/1024: 0.5
    // is 512, stored as 0, 2, and 0.75 is 768, stored as 0, 3.
    EXPECT_THAT(GetAsBytes(IKState(3, 0.5f, 0.75f)), testing::ElementsAre(3, 0, 0, 0, 0, 2, 0, 3));

    IKState read;
    // 0.3 * 1024 is 307.2 and loses its fraction. 40 would need 40960 and stops at the largest
    // 16-bit value, 32767.
    GetFromBytes(read, GetAsBytes(IKState(-1, 0.3f, 40)));
    EXPECT_EQ(read, IKState(-1, 307.0f / 1024, 32767.0f / 1024));
}
