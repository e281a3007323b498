#include <gtest/gtest.h>

#include "core/session/Grid.h"
#include "data/profile/PlayerData.h"
#include "engine/math/Math.h"
#include "match/character/model/Character.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "support/TestRally.h"

namespace {

class LostBallChaseTest : public testing::Test, protected TestRally {
protected:
    static constexpr float Step = engine::Clock::Step;

    bool IsRunning() const { return Movement().IsDisapointmentWithMotionInExecution(); }

    /// Lets the bottom player strike a ball that the other one cannot reach.
    void Beat(CommanderTypes striker, glm::vec3 from, const Shot& shot) {
        Restart(from, PlayerCourtSides::TopPlayer);
        Player(PlayerCourtSides::BottomPlayer).SetCommander(striker);
        Receiver().PlayerData()->FinalSkills.SetPhysicalValue(SkillPointType::Speed, 4.5f);
        Aim();
        ASSERT_FALSE(PlanAgainst(shot)->IsAutoAdjustmentSuccessful());
        Steps(1);
    }

    /// The ball has gone by, or has bounced twice.
    bool IsBallLost() const {
        const Ball* ball = Grid::BM->BallComponent();
        return !ball || ball->BallBounceCount > 1 || Turned(ball->Position()).z < Place().z;
    }
};

}  // namespace

TEST_F(LostBallChaseTest, APersonsWinnerIsRunForUntilItIsLostAndNeverReached) {
    const struct {
        const char* Name;
        glm::vec3 From;
        Shot Ball;
    } cases[] = {{"wide", {-4.5f, 0, -12}, {.To = {3.5f, 0, -10}, .Power = 0.6f}},
                 {"short", {-3, 0, -13}, {.To = {3, 0, -3.5f}, .Type = ShotTypes::Slice, .Power = 0.4f}},
                 {"at the net", {-1, 0, -5}, {.To = {3.8f, 0, -10}}}};
    engine::EventLog strikes{CharacterGameBehaviour::HitBall_E};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.Name);
        Beat(CommanderTypes::Human, c.From, c.Ball);
        ASSERT_TRUE(IsRunning());
        strikes.Clear();

        StepsUntil([&] { return !IsRunning(); });
        EXPECT_EQ(Movement().CurrentMovementState(), MovementState::Disapointment);
        const float runningOut = 0.8f;  // seconds in which the reaction still runs on
        EXPECT_LE(Step * StepsUntil([&] { return IsBallLost(); }), runningOut);
        StepsUntil([] { return Grid::JDG->IsServeWaitAfterScore(); });
        EXPECT_EQ(strikes.Count(), 0);
    }
}

TEST_F(LostBallChaseTest, WhoeverIsLobbedRunsBackUntilTheSecondBounceAlthoughThePointIsDecided) {
    Beat(CommanderTypes::Human, {-1, 0, -3.2f}, {.To = {3.5f, 0, -11}, .Type = ShotTypes::Lob});
    StepsUntil([] { return Grid::JDG->IsServeWaitAfterScore(); });
    EXPECT_TRUE(IsRunning());

    StepsUntil([&] { return !IsRunning(); });
    const Ball* ball = Grid::BM->BallComponent();
    EXPECT_TRUE(!ball || ball->BallBounceCount > 1);
    EXPECT_LT(Place().z, -7);
}

TEST_F(LostBallChaseTest, APassingShotCloseByIsLungedAtWhileItPasses) {
    const glm::vec3 place{0, 0, -5};
    Beat(CommanderTypes::Human, place, {.From = {1, 1, 6}, .To = {3, 0, -11}});
    ASSERT_EQ(Movement().CurrentMovementState(), MovementState::MissServeForehand);
    StepsUntil([&] { return IsBallLost(); });
    EXPECT_LT(Place().x, 0.8f);
    Steps(15);  // 0.3 s
    EXPECT_GT(Place().x, 0.8f);
}

TEST_F(LostBallChaseTest, AgentsGiveUpSoonerAmongThemselves) {
    float seconds[2];
    for (const bool isPerson : {false, true}) {
        Beat(isPerson ? CommanderTypes::Human : CommanderTypes::None, {-4.5f, 0, -12},
             {.To = {3.5f, 0, -10}, .Power = 0.6f});
        seconds[isPerson] = Step * StepsUntil([&] { return !IsRunning(); });
    }
    EXPECT_GT(seconds[1], seconds[0] + 0.1f);
}
