#include <gmock/gmock.h>
#include <malloc.h>

#include <algorithm>

#include "core/session/Grid.h"
#include "core/util/RandomGenerator.h"
#include "data/profile/PlayerData.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/model/Character.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "recording/frames/JudgeFrame.h"
#include "recording/recorder/GameRecorder.h"
#include "support/TestRally.h"
#include "support/VectorMatchers.h"

using namespace AnimationUtils;
using enum MovementState;

namespace {

constexpr float Step = engine::Clock::Step;
constexpr PlayerCourtSides Sides[] = {PlayerCourtSides::BottomPlayer, PlayerCourtSides::TopPlayer};

class AnimatedMovementSystemTest : public testing::Test, protected TestRally {
protected:
    MovementState State() const { return Movement().CurrentMovementState(); }
    float Parameter(engine::NameId name) const { return Movement().Animator().GetFloat(name); }

    void SetRunningSpeed(float speed) {
        Receiver().PlayerData()->FinalSkills.SetPhysicalValue(SkillPointType::Speed, speed);
    }

    /// Returns after the step in which the character arrives.
    void RunToTheEnd() {
        StepsUntil([&] { return Movement().IsMotionexecuted(); });
        StepsUntil([&] { return !Movement().IsMotionexecuted(); });
    }

    /// A return from where the character stands, so that it arrives in the order's first step.
    void ArriveEarly(float seconds, AdjustmentShotTypes swing = AdjustmentShotTypes::Topspin, float ballTime = 0) {
        HangBall();
        Grid::BM->BallComponent()->TimeToReturnHit = ballTime;
        OrderReturn(Place(), seconds + Step, swing);
        Steps(1);
    }

    /// Returns after the step in which the reaction begins.
    void SwingAndSendTheBallOut() {
        ArriveEarly(0);
        HitInfo& hit = Grid::BM->BallComponent()->HitInfo.value();
        hit.ShotFromCourtSide = Receiver().CourtSide();
        hit.IsBallFlyingToTargetArea = false;
        Movement().IsDelayingNextMotion = false;  // as a strike does
        StepsUntil([&] { return State() == LoseShotForehand || State() == LoseShotBackhand; });
    }

    float SecondsUntilObeyed() {
        Movement().SetMovePoint({.Target = {-3, 0, -12}});
        return Step * StepsUntil([&] { return Movement().IsMotionexecuted(); });
    }
};

}  // namespace

// Runs

TEST_F(AnimatedMovementSystemTest, ASprintAtSixMetresASecondIsPartlyLegsAndPartlyAddedToTheRoot) {
    for (const PlayerCourtSides side : Sides) {
        Restart(Baseline, side);
        SetRunningSpeed(6.5f);
        Movement().MotionCycleController().UseSprintCurve = false;
        Movement().SetMovePoint({.Target = Turned({0, 0, -2}), .IsFastMotion = true});
        StepsUntil([&] { return State() == Sprint; });
        Movement().CurrentMotion()->ExecutedMotionPart().DesiredSpeed = 6;
        Steps(15);

        const glm::vec3 before = Place();
        Steps(1);
        EXPECT_NEAR(Parameter(SPEED_PARAMETR_HASH), 1.1f, 1e-4f);
        EXPECT_NEAR(Movement().PlaybackSpeed().AdditionalRootmotion, 0.90f, 0.005f);
        EXPECT_NEAR(glm::distance(before, Place()), 0.124f, 0.0005f);
    }
}

TEST_F(AnimatedMovementSystemTest, AFastRecoveryTowardsTheNetStopsOnItsTarget) {
    // Below it, cross steps are fast enough and nobody sprints.
    constexpr int FirstSprintingLevel = 6;

    // Whether to stop is asked once in a step of up to 0.16 m, and the fastest sprints then carry 0.04 m more than the
    // slowest: the ends spread over 0.2 m, and the clip can only put the target in their middle.
    for (const PlayerCourtSides side : Sides) {
        for (int level = FirstSprintingLevel; level <= 120; ++level) {
            Restart(Baseline, side);
            Receiver().PlayerData()->FinalSkills.SetSkillValue(SkillPointType::Speed, level);
            SCOPED_TRACE(testing::Message() << Receiver().RunningSpeed() << " m/s");
            Movement().SetMovePoint({.Target = Turned({0, 0, -6}), .IsFastMotion = true});
            RunToTheEnd();
            EXPECT_EQ(Movement().PreviousMovementState(), StopFromSprint);
            EXPECT_NEAR(Place().z, -6, 0.1f);
            EXPECT_LE(glm::distance(Place(), {0, 0, -6}), 0.103f);
        }
    }
}

TEST_F(AnimatedMovementSystemTest, WhoEndsUpAtTheNetStepsBackOutOfItsZone) {
    Restart({1, 0, -3});
    Movement().SetMovePoint({.Target = {1, 0, -0.6f}});
    RunToTheEnd();
    EXPECT_THAT(Movement().NextMotionPosition().value(), IsNear(1, 0, -1.7f, 0.05f));
}

// Swings

TEST_F(AnimatedMovementSystemTest, AnEarlyArrivalStillMeetsTheBallOnTime) {
    constexpr float ContactInClip = 0.75f, ContactAfterStart = 0.65f;
    for (const float earliness : {0.0f, 0.1f, 0.2f, 0.3f, 0.5f, 1.0f}) {
        Restart(Baseline);
        ArriveEarly(earliness);

        const engine::Animator& animator = Movement().Animator();
        const auto progress = [&] {
            const engine::StateInfo state = animator.InTransition() ? animator.Next() : animator.Current();
            return state.Name == MovementStateToStateHash(TopspinForehandShot) ? state.NormalizedTime : 0;
        };
        float seconds = Step, before = 0;
        for (; progress() < ContactInClip && seconds < 3; seconds += Step) {
            before = progress();
            Steps(1);
        }
        seconds -= Step * (progress() - ContactInClip) / (progress() - before);
        EXPECT_NEAR(seconds, earliness + ContactAfterStart, 0.025f) << earliness << " s early";
    }
}

TEST_F(AnimatedMovementSystemTest, ASwingThatHasToWaitDrawsAStanceAndOneOnTimeDoesNot) {
    const struct {
        float Earliness, BallTime;
        int Draws;
    } cases[] = {{0, 0.65f, 0}, {0.04f, 0.7f, 0}, {0.04f, 0.76f, 1}, {0.06f, 0.7f, 1}, {0.2f, 0.85f, 1}};
    for (const auto& c : cases) {
        Restart(Baseline);
        const int before = Grid::GameplayRandomGenerator->Iteration();
        ArriveEarly(c.Earliness, AdjustmentShotTypes::Topspin, c.BallTime);
        StepsUntil([&] { return Movement().IsShotAnimationPlayed(); });
        EXPECT_EQ(Grid::GameplayRandomGenerator->Iteration() - before, c.Draws)
            << c.Earliness << " s early, for a ball in " << c.BallTime << " s";
    }
}

TEST_F(AnimatedMovementSystemTest, TheShortestVolleyPlaysAtFullSpeedStraightOutOfASprint) {
    HangBall();
    OrderReturn({0, 0, -6}, 0.9f, AdjustmentShotTypes::Difficult_No_Swing);
    RunToTheEnd();
    ASSERT_EQ(State(), VolleyForehand_Updated);
    ASSERT_EQ(Movement().PreviousMovementState(), Sprint);

    const int steps = 1 + StepsUntil([&] {
                          EXPECT_EQ(Parameter(SHOT_SPEED_PARAMETR_HASH), 1);
                          return !Movement().IsShotAnimationPlayed();
                      });
    EXPECT_NEAR(steps * Step, 0.72f, 1.01f * Step);
}

TEST_F(AnimatedMovementSystemTest, ASwingThatIsCutOffByAPlacementLeavesNothingBehind) {
    ArriveEarly(0, AdjustmentShotTypes::DifficultStretchVolley);
    Movement().SliceBlend(ShotHandTypes::Forehand);
    Steps(10);
    CharacterIKController::CharacterIKState ik;
    ASSERT_NE(Movement().CharacterIK().WriteCharacterIKState(ik).IkParametersId, ik.NoParameters);

    engine::EventLog ends{CharacterMotion::MotionEnd_E};
    Movement().StopAndSetPosition(Baseline, /*isUpdateAnimation*/ true);
    Movement().IsDelayingNextMotion = false;
    Steps(10);
    EXPECT_EQ(ends.Count(), 0);
    EXPECT_THAT(Place(), IsNear(Baseline));
    EXPECT_EQ(Movement().CharacterIK().WriteCharacterIKState(ik).IkParametersId, ik.NoParameters);
    EXPECT_EQ(Movement().Animator().GetInt(SLICE_SHOT_SELECTOR), 0);
    EXPECT_EQ(SecondsUntilObeyed(), Step);
}

// Reactions

TEST_F(AnimatedMovementSystemTest, ALostShotHoldsAnOrderForThreeSeconds) {
    SwingAndSendTheBallOut();
    Steps(50);
    const float seconds = 1 + SecondsUntilObeyed();
    EXPECT_GE(seconds, 3.0f);
    EXPECT_LE(seconds, 3.2f);
}

TEST_F(AnimatedMovementSystemTest, ALostShotThatHasPlayedOutHoldsNobody) {
    SwingAndSendTheBallOut();
    Steps(400);
    EXPECT_EQ(SecondsUntilObeyed(), Step);
}

TEST_F(AnimatedMovementSystemTest, AHopelessBallIsChasedBrieflyAndMournedForThreeSeconds) {
    SetRunningSpeed(4);
    for (const ShotTypes type : {ShotTypes::TopSpin, ShotTypes::Lob}) {
        SCOPED_TRACE(engine::EnumName(type));
        Restart({-4.5f, 0, -9});
        ASSERT_FALSE(PlanAgainst({.To = {3.5f, 0, -9}, .Type = type, .Power = 0.6f})->IsAutoAdjustmentSuccessful());

        Steps(1);
        EXPECT_EQ(State(), TurnSprint_NoJump);
        StepsUntil([&] { return State() != TurnSprint_NoJump; });
        const float sprint = Step * StepsUntil([&] { return State() != Sprint; });
        EXPECT_LE(sprint, 0.7f + Step / 2);
        ASSERT_EQ(State(), Disapointment);

        // The point is lost meanwhile, and the referee's order is the one that waits.
        const float mourning = Step * StepsUntil([&] { return Movement().IsMotionexecuted(); });
        EXPECT_EQ(Movement().CurrentMotion()->MotionParametrs.CycleState, CycleStates::PreServe);
        EXPECT_GE(mourning, 3.0f);
        EXPECT_LE(mourning, 3.2f);
    }
}

TEST_F(AnimatedMovementSystemTest, NobodySwingsAtABallThatFliesOut) {
    engine::EventLog swings{AnimatedMovementSystem::ShotAnimationStart_E};
    Aim();
    ASSERT_TRUE(PlanAgainst({.To = {4.6f, 0, -7}, .Power = 0.6f})->IsMissingBall);
    StepsUntil([] { return Grid::JDG->IsServeWaitAfterScore(); });
    Steps(50);
    EXPECT_EQ(swings.Count(), 0);
}

TEST_F(AnimatedMovementSystemTest, OnlyWhoIsBeatenFrownsAfterTheBall) {
    const struct {
        glm::vec3 from, ball;
        bool isBeaten;
    } cases[] = {{{-4.5f, 0, -9}, {3.5f, 0, -9}, true}, {{-2, 0, -12}, {4.6f, 0, -7}, false}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.isBeaten ? "beaten" : "out");
        Restart(c.from);
        Aim();
        PlanAgainst({.To = c.ball, .Power = 0.6f});
        StepsUntil([&] { return State() == Disapointment; });
        Steps(50);
        EXPECT_EQ(Parameter(engine::NameIdOf("frown")) > 0.5f, c.isBeaten);
    }
}

TEST_F(AnimatedMovementSystemTest, WhoStandsTurnsAfterABallThatFliesPast) {
    for (const float side : {-1.0f, 1.0f}) {
        Restart(Baseline);
        Steps(50);
        const engine::Transform& head = Movement().Animator().BoneTransform(engine::Bone::Head);
        const float before = engine::EulerAngles(head.Rotation()).y;
        Strike({.To = {side * 3, 0, -13.5f}});
        StepsUntil([] { return Grid::JDG->IsServeWaitAfterScore(); });
        EXPECT_GT(side * engine::DeltaAngle(before, engine::EulerAngles(head.Rotation()).y), 40);
    }
}

TEST_F(AnimatedMovementSystemTest, ASprintAwayFromTheNetRunsOutWhenTheBallGoesOut) {
    SetRunningSpeed(7);
    Restart({0, 0, -6});
    HangBall();
    OrderReturn({0, 0, -14}, /*moveTime*/ 1.5f);
    StepsUntil([&] { return State() == Sprint; }, 100);

    Ball::BallGoingToOut_E.Raise({Grid::BM->BallComponent(), 0});
    EXPECT_EQ(State(), Disapointment);
}

TEST_F(AnimatedMovementSystemTest, AShortWalkBackAfterAGestureEndsFacingTheNet) {
    Restart({0, 0, -14});
    Grid::JDG->AddScore(PlayerCourtSides::TopPlayer, GoalReasonTypes::NetShot);
    Movement().MoveToAfterpointPos(Place() + glm::vec3(0.6f, 0, 0.9f), /*motionEndCallback*/ nullptr);

    RunToTheEnd();
    EXPECT_LT(Movement().GetAngleToNet(), 10);
}

// Records

TEST_F(AnimatedMovementSystemTest, NoPlanKeepsItsMotionAliveBeyondTheNextServe) {
    std::vector<std::weak_ptr<AnimatedMotion>> motions;
    const auto connection =
        CharacterMotion::CharacterMoveTo_E.Connect([&](const auto& move) { motions.push_back(move.Motion); });

    for (int serve = 0; serve < 1000; ++serve) {
        Restart(Baseline, Sides[serve % 2]);
        Player(Sides[1 - serve % 2]).Motion()->SetMovePoint({.Target = Turned({-3, 0, 9})});
        Strike({});
        Steps(8);
        ASSERT_TRUE(Movement().IsAutoAdjustmentMotionInExecution());
    }
    EXPECT_EQ(motions.size(), 2000u);
    EXPECT_EQ(std::ranges::count_if(motions, [](const auto& motion) { return !motion.expired(); }), 2);
}

TEST_F(AnimatedMovementSystemTest, MemoryStaysFlatThroughAThousandServesThatCutIntoRuns) {
    // Only the event: the referee's statistics and the recording grow with every real serve, as they should.
    Grid::GMR->StopRecording();
    const JudgeFrameFullScore judgeState = Grid::JDG->GetJudgeFrameFullScore();
    const ServeCharactersState charactersState = Grid::JDG->GetServeCharacterState();
    const auto serve = [&](int times) {
        while (times-- > 0) {
            Judge::NewServe_E.Raise({.ServeSide = PlayerCourtSides::BottomPlayer,
                                     .Score = &Grid::JDG->Score(),
                                     .BeforeNewServeJudgeState = &judgeState,
                                     .BeforeNewServeCharactersState = &charactersState});
            const float width = times % 2 ? -3 : 3;
            OrderReturn({width, 0, -12}, 1);
            Player(PlayerCourtSides::TopPlayer).Motion()->SetMovePoint({.Target = {width, 0, 12}});
            Steps(10);
        }
    };
    serve(100);
    const std::size_t heap = mallinfo2().uordblks;
    serve(900);
    EXPECT_LE(mallinfo2().uordblks, heap + 4096);
}
