#include <gmock/gmock.h>

#include "core/runtime/FixedUpdateCoroutinesHandler.h"
#include "core/session/Grid.h"
#include "engine/render/renderers/TrailRenderer.h"
#include "match/character/adjustment/AdjustmentParametrs.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "presentation/indicators/MatchIndicatorsColorPalette.h"
#include "support/AllocationCounter.h"
#include "support/TestCourt.h"
#include "support/TestMatch.h"
#include "support/VectorMatchers.h"

namespace {

using enum ShotTypes;
using testing::HasSubstr;
using Trail = Ball::BallDisplayType;

constexpr glm::vec3 NearBaseline{0, 1, -11};
constexpr glm::vec3 Short{1, 0, 4};

class BallMotionTest : public testing::Test {
protected:
    Ball& Strike(HitInfo hit, StrikeOptions options = {.CreateNewBall = true}) {
        Grid::BM->Strike(hit, options);
        return *Grid::BM->BallComponent();
    }

    template <class Log> int StepsUntil(const Log& events, int count = 1) {
        int steps = 0;
        for (; events.Count() < count && steps < 1000; ++steps) rig.Steps(1);
        return steps;
    }

    TestCourt rig;
    engine::EventLog<const BallMotion::BallOnGroundEventArgs&> bounces{BallMotion::BallOnGround_E};
};

TEST_F(BallMotionTest, TwoBouncesAreToldAndTheThirdEndsTheBall) {
    Ball& ball = Strike(TestCourt::Shot(TopSpin, NearBaseline, Short));
    EXPECT_THAT(ball.FistBouncePosition, IsNear(Short, 0.02f));
    StepsUntil(bounces, 2);
    EXPECT_THAT(bounces[0].Position, IsNear(ball.FistBouncePosition, 0.02f));
    EXPECT_THAT(bounces[1].Position, IsNear(ball.SecondBouncePosition, 0.02f));
    EXPECT_EQ(bounces[1].HitFromSide, PlayerCourtSides::BottomPlayer);

    ASSERT_TRUE(rig.Until([] { return !Grid::BM->BallComponent(); }));
    EXPECT_EQ(bounces.Count(), 2);
    EXPECT_FALSE(ball.IsMeshShown());
    rig.Steps(45);
    EXPECT_TRUE(ball.Object().IsActive()) << "the trail is still fading";
    rig.Steps(10);
    EXPECT_FALSE(ball.Object().IsActive() || ball.HitInfo || ball.Parametrs);
}

TEST_F(BallMotionTest, AMarkedBallEndsAtItsFirstBounceUntold) {
    Strike(TestCourt::Shot(TopSpin, NearBaseline, Short)).IsDestroyBallOnNextBounce = true;
    ASSERT_TRUE(rig.Until([] { return !Grid::BM->BallComponent(); }));
    EXPECT_EQ(bounces.Count(), 0);

    // The next ball is the same object, and must not be put away with the last one's trail.
    Ball& next = Strike(TestCourt::Shot(Lob, NearBaseline, Short));
    rig.Steps(60);
    EXPECT_TRUE(next.Object().IsActive() && next.IsMeshShown());
}

TEST_F(BallMotionTest, TheFlightMakesOnePassInTheStrikesStepAndOneInEachLaterStep) {
    const HitInfo hit = TestCourt::Shot(TopSpin, NearBaseline, Short);
    Grid::FixedUpdateCoroutinesHandler->ServeTossAction = [&] { Strike(hit); };
    for (int step = 1; step <= 3; ++step) {
        rig.Steps(1);
        const Ball& ball = *Grid::BM->BallComponent();
        EXPECT_NEAR(ball.InFlightTime, step * 0.02, 1e-6);
        const float flightTime = step * 0.02f * hit.SyntheticBallSpeedModifier;
        EXPECT_THAT(ball.Position(), IsNear(ball.Parametrs->trajectory().evaluatePos(flightTime)));
    }

    const AllocationCounter allocations;
    rig.Steps(10);
    EXPECT_EQ(allocations.Count(), 0);
}

TEST_F(BallMotionTest, ATrialStrikeLeavesTheBallWhereItIs) {
    const Ball& ball =
        Strike(TestCourt::Shot(TopSpin, NearBaseline, Short), {.CreateNewBall = true, .StartFlight = false});
    rig.Steps(5);
    EXPECT_EQ(ball.Position(), NearBaseline);
    EXPECT_GT(ball.BounceTime(), 0.5f);
}

TEST_F(BallMotionTest, AServeIntoTheNetDropsOnTheServersSide) {
    engine::EventLog nets{BallMotion::BallOnNetCollision_E};
    HitInfo serve = TestCourt::Shot(Serve, {0.9f, 2.7f, -12}, {-1, 0, 2.5f});
    serve.NetHitCoeff = serve.NormalRandomValue = 0.6f;
    const Ball& ball = Strike(serve);
    EXPECT_TRUE(ball.IsNetShot && ball.HitInfo->IsBallFlyingToTargetArea && ball.IsBallFlyingOutOrHittingNet());

    StepsUntil(bounces);
    ASSERT_EQ(nets.Count(), 1);
    EXPECT_NEAR(nets[0].Position.z, 0, 0.05);
    EXPECT_LT(bounces[0].Position.z, 0);
    EXPECT_FALSE(ball.Parametrs->IsInCurrentBounceNetHit());
}

TEST_F(BallMotionTest, ABallOutsideTheGameAreaIsToldInEveryStep) {
    engine::EventLog outs{BallMotion::BallOutOfGame_E};
    const Ball& ball = Strike(TestCourt::Shot(TopSpin, NearBaseline, {9, 0, 8}));
    EXPECT_NEAR(ball.DistanceToCourtLines(), 9 - 4.115, 0.001);

    StepsUntil(outs);
    EXPECT_NEAR(outs[0].Position.x, 10.1, 0.1);
    rig.Steps(3);
    EXPECT_EQ(outs.Count(), 4);

    Judge::NewServe_E.Raise({});
    rig.Steps(3);
    EXPECT_EQ(outs.Count(), 4);
}

TEST_F(BallMotionTest, AListenerMayEndTheBallOrStrikeItAtABounce) {
    Ball& ball = Strike(TestCourt::Shot(TopSpin, NearBaseline, Short));
    engine::Connection listener = BallMotion::BallOnGround_E.Connect([&] {
        Strike(TestCourt::Shot(TopSpin, {1, 1, 4}, {0, 0, -8}), {.CreateNewBall = false});
    });
    StepsUntil(bounces);
    EXPECT_LT(ball.GeometricInfo.velocity.z, 0);
    EXPECT_TRUE(ball.HitInfo->IsAfterbounceHit);
    EXPECT_EQ(ball.HitInfo->IncomingTargetPos, Short);
    EXPECT_EQ(ball.BallBounceCount, 0);

    listener = BallMotion::BallOnGround_E.Connect([] { Grid::BM->DestroyCurrentBall(/*immediately*/ true); });
    StepsUntil(bounces, 2);
    EXPECT_EQ(ball.GeometricInfo.velocity, glm::vec3(0));
}

TEST_F(BallMotionTest, TheReceiverHearsOnceOfEachMomentOfThePlan) {
    engine::EventLog goingOut{Ball::BallGoingToOut_E};
    engine::EventLog swing{Ball::BallReturnShotTime_E};
    engine::EventLog beforeHit{Ball::BeforeHitBall_E};
    const auto counts = [&] { return std::array{goingOut.Count(), swing.Count(), beforeHit.Count()}; };
    const auto point = std::make_shared<AutoAdjustment::AdjustmentPoint>(
        AutoAdjustment::AdjustmentPoint{.BallTimeToReachReturnPoint = 1.49f,
                                        .AdjustmentShotType = AdjustmentShotTypes::Topspin,
                                        .HandType = ShotHandTypes::Forehand,
                                        .IsReachableByHeight = true,
                                        .TimeSpanType = AdjustmentTimeSpanTypes::Perfect,
                                        .MoveTime = 0.99f});
    const auto plan = std::make_shared<AutoAdjustment::AdjustmentParametrs>(point);

    // The very first ball: its plan is stored before its first step.
    Strike(TestCourt::Shot(TopSpin, NearBaseline, {5, 0, 5})).InitWithAutoadjustment(plan);
    EXPECT_EQ(StepsUntil(goingOut), 40);
    EXPECT_EQ(StepsUntil(swing), 10);
    EXPECT_EQ(StepsUntil(beforeHit), 5);
    rig.Steps(30);
    EXPECT_EQ(counts(), (std::array{1, 1, 1}));

    point->TimeSpanType = AdjustmentTimeSpanTypes::NotEnough;
    Strike(TestCourt::Shot(TopSpin, NearBaseline, Short), {}).InitWithAutoadjustment(plan);
    rig.Steps(85);
    EXPECT_EQ(counts(), (std::array{1, 2, 1}));

    Strike(TestCourt::Shot(TopSpin, NearBaseline, {5, 0, 5}), {});
    rig.Steps(85);
    EXPECT_EQ(counts(), (std::array{1, 2, 1}));
}

TEST_F(BallMotionTest, TheTrailShowsTheKindOfShotAndIsMarkedAsNewForTwoSteps) {
    const auto& palette = MatchIndicatorsColorPalette::Instance();
    HitInfo powerLob = TestCourt::Shot(Lob, NearBaseline, Short);
    powerLob.IsPowerShot = true;
    Ball& ball = Strike(powerLob);
    EXPECT_EQ(ball.Trail().Material().GetColor("_Color2"), palette.LobShotTrailColor);
    EXPECT_EQ(ball.Trail().Material().GetFloat("_Alpha"), palette.PowerShotTrailAlpha);
    EXPECT_EQ(ball.Trail().Seconds, 0.45f);

    rig.Steps(1);
    EXPECT_EQ(ball.BallTrailAndStateType, Trail::LobTrail | Trail::BrightTrail | Trail::TrailReset);
    rig.Steps(1);
    EXPECT_EQ(ball.BallTrailAndStateType, Trail::LobTrail | Trail::BrightTrail);

    ball.SetTrailType(Trail::CommonTrail | Trail::PowerTrail);
    EXPECT_EQ(ball.Trail().Material().GetColor("_Color2"), palette.CommonShotTrailColor);
    EXPECT_EQ(ball.Trail().Seconds, 0.18f);
}

TEST_F(BallMotionTest, AReplayPlacesTheBallAndEndsItWithTheZeroVector) {
    Grid::BM->SetBallSize(2);
    Grid::BM->SetBallPosition({1, 2, 3});
    EXPECT_EQ(Grid::BM->GetBallPositionAndSpeed(), glm::vec3(1, 2, 3));
    EXPECT_EQ(Grid::BM->BallComponent()->Transform().LocalScale(), glm::vec3(2));
    EXPECT_FLOAT_EQ(BallMotion::BallFootprintRadius(), 0.13f);

    Grid::BM->SetBallPosition({});
    EXPECT_FALSE(Grid::BM->BallComponent());
}

TEST_F(BallMotionTest, ABallThatWasHiddenStaysHiddenInTheNextPoint) {
    Grid::BM->SetDisplayBall(false);
    Grid::BM->SetUseTrail(false);
    const Ball& ball = Strike(TestCourt::Shot(TopSpin, NearBaseline, Short));
    EXPECT_FALSE(ball.IsMeshShown() || ball.Trail().IsEnabled());

    Grid::BM->SetDisplayBall(true);
    Grid::BM->SetUseTrail(true);
    EXPECT_TRUE(ball.IsMeshShown() && ball.Trail().IsEnabled());
}

TEST_F(BallMotionTest, AStrikeWhileTheManagerIsDisabledIsReported) {
    Grid::BM->SetEnabled(false);
    EXPECT_ANY_THROW(Strike(TestCourt::Shot(TopSpin, NearBaseline, Short)));
    EXPECT_THAT(rig.TakeBugReports(), testing::Contains(HasSubstr("BallMotion must be always active")));
}

TEST_F(BallMotionTest, TheDevelopersTextsDescribeTheStrike) {
    HitInfo weakSlice = TestCourt::Shot(Slice, NearBaseline, {0, 0, 11});
    weakSlice.Power = 0;
    Ball& ball = Strike(weakSlice);

    // 22 m need 23.2 m/s, and that speed is the one in bold.
    EXPECT_THAT(ball.GetBallInfo(), AllOf(HasSubstr("(<b>23.2</b>)"), testing::EndsWith(" Sl 400.0")));
    EXPECT_THAT(ball.GetLog(), AllOf(testing::StartsWith("Shot Type: Slice\n"), HasSubstr("Is Speed Clamped: True\n")));
    EXPECT_THAT(ball.HitInfo->GetLog(), HasSubstr("\nHand Type: Forehand\n"));
    EXPECT_THAT(Grid::BM->V2_PhysicsBallMotion.GetLastHitInfo(), HasSubstr("\nAng Vel Underspin 100.0% 400.0\n"));

    Grid::BM->DestroyCurrentBall(/*immediately*/ true);
    EXPECT_EQ(ball.GetBallInfo() + ball.GetLog(), "");
}

TEST(BallMotion, TheEndOfTheMatchEndsTheBall) {
    const TestMatch match;
    HitInfo hit = TestCourt::Shot(TopSpin, NearBaseline, Short);
    Grid::BM->Strike(hit, {.CreateNewBall = true});
    const Ball& ball = *Grid::BM->BallComponent();

    Grid::JDG->EndMatch(PlayerCourtSides::BottomPlayer);
    EXPECT_FALSE(Grid::BM->BallComponent() || ball.Object().IsActive());
}

}  // namespace
