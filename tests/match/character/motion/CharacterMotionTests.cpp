#include <gmock/gmock.h>

#include "core/session/Grid.h"
#include "engine/base/Format.h"
#include "match/character/model/Character.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "support/TestRally.h"
#include "support/VectorMatchers.h"

using testing::ElementsAre;
using testing::HasSubstr;

TEST(CharacterMotion, OfTwoOrdersInOneStepTheSecondRunsInTheNext) {
    TestRally rally;
    std::vector<std::string> news;
    const auto points = CharacterMotion::SetMovePoint_E.Connect([&](const auto& point) {
        news.push_back(std::string(point.IsExecuted ? "executed" : "next") + (point.IsExist() ? "" : " cleared"));
    });
    const auto fades = AnimatedMovementSystem::AnimationCrossfade_E.Connect([&] { news.push_back("fade"); });
    const auto moves = CharacterMotion::CharacterMoveTo_E.Connect([&] { news.push_back("move"); });

    rally.Movement().SetMovePoint({.Target = {-3, 0, -12}});
    rally.Movement().SetMovePoint({.Target = {3, 0, -12}});
    EXPECT_THAT(news, ElementsAre("next", "next"));

    news.clear();
    rally.Steps(1);
    EXPECT_THAT(news, ElementsAre("executed", "next cleared", "fade", "move"));
    EXPECT_THAT(rally.Movement().ExecutedMotionPosition().value(), IsNear(3, 0, -12));
}

TEST(CharacterMotion, AnOrderGivenOnTheWayToAReturnIsRefusedAtFirstAndThenWaitsForTheEndOfTheSwing) {
    TestRally rally;
    AnimatedMovementSystem& movement = rally.Movement();
    rally.HangBall();
    rally.OrderReturn({2, 0, -12}, 0.8f);

    engine::EventLog points{CharacterMotion::SetMovePoint_E};
    movement.SetMovePoint({.Target = TestRally::Baseline});
    EXPECT_EQ(points.Count(), 0);

    rally.Steps(1);
    engine::EventLog moves{CharacterMotion::CharacterMoveTo_E};
    movement.SetMovePoint({.Target = TestRally::Baseline});
    rally.StepsUntil([&] { return movement.IsShotAnimationPlayed(); });
    rally.StepsUntil([&] { return !movement.IsShotAnimationPlayed(); });
    EXPECT_EQ(moves.Count(), 0);

    rally.Steps(9);  // one more wait of 0.1 s at most, and the step of every order
    ASSERT_EQ(moves.Count(), 1);
    EXPECT_EQ(moves[0].MoveParams.Type, CycleStates::Recover);
}

TEST(CharacterMotion, ARefusedOrderLeavesThePendingOneAlone) {
    TestMatch match;
    CharacterMotion& server = *match.Player(Grid::JDG->ServeSide()).Motion();
    const glm::vec3 here = match.Player(Grid::JDG->ServeSide()).RootTransform().Position();
    server.SetMovePoint({.Target = here});
    const glm::vec3 pending = server.NextMotionPosition().value();
    engine::EventLog points{CharacterMotion::SetMovePoint_E};

    server.SetMovePoint({.Target = here * 0.5f});  // a server stays at the baseline
    server.IsExecuteMotions = false;
    server.SetMovePoint({.Target = here + glm::vec3(0.5f, 0, 0)});
    EXPECT_EQ(points.Count(), 0);

    match.Steps(1);
    ASSERT_GT(points.Count(), 0);
    EXPECT_TRUE(points[0].IsExecuted);
    EXPECT_EQ(points[0].Position, pending);
}

TEST(CharacterMotion, AnOrderThatMeetsTheTossIsDroppedButItsCallbackHearsTheNextEnd) {
    TestRally rally;
    int calls = 0;
    rally.Movement().SetMovePoint({.Target = {3, 0, -12}, .MotionEndCallback = [&] { ++calls; }});
    rally.Receiver().GameBehaviour()->IsTossBallForServe = true;
    rally.Steps(10);
    EXPECT_THAT(rally.Place(), IsNear(TestRally::Baseline));
    EXPECT_EQ(rally.Movement().QueueMoveParams(), nullptr);

    rally.Movement().PlayReturnShot({}, ShotTypes::TopSpin);
    rally.StepsUntil([&] { return !rally.Movement().IsShotAnimationPlayed(); });
    EXPECT_EQ(calls, 1);
}

TEST(CharacterMotion, ATargetInTheAirIsReportedAndPutOnTheGround) {
    TestRally rally;
    rally.Movement().SetMovePoint({.Target = {3, 1, -12}});
    EXPECT_THAT(rally.Movement().NextMotionPosition().value(), IsNear(3, 0, -12));
    EXPECT_THAT(rally.TakeBugReports(), ElementsAre(HasSubstr("Move Position Is Not On Ground")));
}

TEST(CharacterMotion, ATargetStaysHalfAMetreShortOfTheNetWhereverTheCharacterStands) {
    const struct {
        glm::vec3 Place, Target, Expected;
    } cases[] = {
        {{0, 0, -4.5f}, {3, 0, -0.6f}, {3, 0, -0.6f}},
        {{0, 0, -4.5f}, {4, 0, 3.5f}, {2, 0, -0.5f}},    // where the way crosses the limit
        {{0, 0, -0.3f}, {3, 0, -0.29f}, {3, 0, -0.5f}},  // from beyond the limit, no way does
        {{0, 0, -0.3f}, {3, 0, -0.3f}, {3, 0, -0.5f}},
        {{0, 0, -0.3f}, {3, 0, -0.4f}, {3, 0, -0.5f}},
    };
    TestRally rally;
    for (const auto side : {PlayerCourtSides::BottomPlayer, PlayerCourtSides::TopPlayer}) {
        for (const auto& c : cases) {
            SCOPED_TRACE(engine::Format("{0}: {1} to {2}", side, c.Place, c.Target));
            rally.Restart(c.Place, side);
            EXPECT_THAT(rally.Turned(rally.Movement().CorrectMovePoint(rally.Turned(c.Target))), IsNear(c.Expected));
        }
    }
}

TEST(CharacterMotion, APlainMoveTakesTheTimeUntilHalfASecondBeforeTheBallComesBack) {
    TestRally rally;
    rally.HangBall();
    const glm::vec3 target{3, 0, -12};
    const float atFullSpeed = 3 / rally.Receiver().RunningSpeed();
    const struct {
        MoveOrder Order;
        float TimeToReturnHit, Expected;
    } cases[] = {
        {{.Target = target}, 2, 1.5f},
        {{.Target = target}, 0.4f, atFullSpeed},
        {{.Target = target}, atFullSpeed + 0.2f, atFullSpeed},
        {{.Target = target, .IsFastMotion = true}, 2, atFullSpeed},
        {{.Target = target, .IsContinuesMotion = true}, 2, atFullSpeed},
        {{.Target = TestRally::Baseline, .IsFastMotion = true}, 2, 0.001f},
    };
    for (const auto& c : cases) {
        Grid::BM->BallComponent()->TimeToReturnHit = c.TimeToReturnHit;
        rally.Movement().SetMovePoint(c.Order);
        EXPECT_FLOAT_EQ(rally.Movement().QueueMoveParams()->MoveTime, c.Expected) << "case " << &c - cases;
    }
}

TEST(CharacterMotion, AHardChangeOfDirectionNeverTakesMoreTimeThanTheMoveHas) {
    TestRally rally({-3, 0, -12});
    rally.Movement().SetMovePoint({.Target = {3, 0, -12}});
    rally.StepsUntil([&] { return rally.Place().x > 0; });

    rally.Movement().SetMovePoint({.Target = {-1, 0, -12}});
    rally.Steps(1);
    const auto motion = rally.Movement().CurrentMotion();
    EXPECT_EQ(motion->MotionParts.front().MovementState, MovementState::ChangeHardToLeft);
    EXPECT_EQ(motion->MotionParametrs.MoveTime, 0.001f);
    for (const AnimatedMotionPart& part : motion->MotionParts) {
        EXPECT_GE(part.DesiredSpeed, 0) << motion->ToString();
    }

    rally.StepsUntil([&] { return !rally.Movement().CurrentMotion(); }, 100);
    EXPECT_THAT(rally.Place(), IsNear(-1, 0, -12, 0.35f));
}

TEST(CharacterMotion, ASprintBackNeedsBreathExceptInFreePractice) {
    for (const MatchTypes type : {MatchTypes::Server, MatchTypes::Free}) {
        TestRally rally(TestRally::Baseline, PlayerCourtSides::BottomPlayer, {.Type = type});
        rally.Receiver().GameBehaviour()->StaminaController().SetCustomStaminaValue(0);
        rally.Movement().SetMovePoint({.Target = {3, 0, -12}, .IsFastMotion = true});
        EXPECT_EQ(rally.Movement().NextMovePoint->IsFastMotion, type == MatchTypes::Free);
    }
}

TEST(CharacterMotion, ARecoveryIsMissingWhenNoneWasOrderedTwoMetresOrMoreFromTheMiddle) {
    const struct {
        float Width;
        bool IsOrdered, IsMissing;
    } cases[] = {{1.9f, false, false}, {2, false, true}, {-4, false, true}, {4, true, false}};

    TestRally rally;
    engine::EventLog statuses{CharacterMotion::RecoveryStatus_E};
    engine::EventLog hits{CharacterGameBehaviour::HitBall_E};
    for (const auto& c : cases) {
        rally.Restart({c.Width, 0, -12});
        if (c.IsOrdered) rally.Movement().SetMovePoint({.Target = TestRally::Baseline});
        rally.Strike({});
        EXPECT_EQ(statuses.Last().IsMissingRecovery, c.IsMissing) << c.Width;
        EXPECT_EQ(hits.Last().IsMissingRecovery, c.IsMissing) << c.Width;
    }
    EXPECT_EQ(statuses.Count(), std::ssize(cases));
}
