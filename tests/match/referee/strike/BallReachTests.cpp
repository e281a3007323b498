#include "match/referee/strike/BallReach.h"

#include "core/session/Grid.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/character/model/CharacterEquipment.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "support/TestPoint.h"
#include "support/TestRally.h"
#include "support/VectorMatchers.h"

using enum PlayerCourtSides;

namespace {

ShotPoint Return() {
    return {{0, 0, -8}, ShotTypes::None};
}

}  // namespace

TEST(BallReach, TheRacketIsAtTheBallWhenItStrikes) {
    for (int seed = 1; seed <= 5; ++seed) {
        TestPoint point(BottomPlayer, {.Seed = seed});
        glm::vec3 racket;
        const engine::Connection atStrike = CharacterGameBehaviour::HitBall_E.Connect(
            [&] { racket = point.Player(TopPlayer).Equipment()->RacketCenter(); });

        const glm::vec3 ball = point.ServeAndReturn(Return()).HitInfo.StartPos;
        EXPECT_THAT(racket, IsNear(ball, 0.7f));
    }
}

TEST(BallReach, OnlyDepthCountsAndALowBallIsReachedEarlier) {
    TestPoint point;
    Character& player = point.Player(BottomPlayer);
    const float body = player.RootTransform().Position().z;
    const float racket = player.Equipment()->RacketCenter().z;
    const auto ask = [&](float height, float depth) {
        bool isBehind = false;
        const bool isLevel = point.Server().IsPointInRacketOrCharacterBodyDepthBuffer({30, height, depth}, isBehind);
        return std::string(isLevel ? "level" : isBehind ? "behind" : "ahead");
    };
    ASSERT_GT(racket, body);

    EXPECT_EQ(ask(1, racket + 0.09f), "level");
    EXPECT_EQ(ask(1, std::max(racket + 0.11f, body + 0.21f)), "ahead");
    EXPECT_EQ(ask(0.3f, body + 0.39f), "level");
    EXPECT_EQ(ask(1, body - 0.47f), "level");
    EXPECT_EQ(ask(1, body - 0.49f), "behind");
}

TEST(BallReach, ABallThatPassesWithoutACommandIsTheCommandersLoss) {
    TestPoint point;
    engine::EventLog missed{CharacterGameBehaviour::BallMissed};
    engine::EventLog uncommanded{CharacterGameBehaviour::MissingShootPoint_E};
    point.Serve();
    point.StepsUntil([] { return Grid::JDG->IsServeWaitAfterScore(); });

    EXPECT_EQ(point.Hits.Count(), 1);
    EXPECT_EQ(missed.Count(), 1);
    ASSERT_EQ(uncommanded.Count(), 1);
    EXPECT_EQ(uncommanded[0].PlayerSide, TopPlayer);
}

TEST(BallReach, ABallThatThePlanPromisedIsReturnedEvenIfTheSwingFails) {
    TestPoint point;
    point.Serve();
    point.Receiver().SetNextHitPoint(std::make_shared<ShotPoint>(Return()));
    engine::EventLog missed{CharacterGameBehaviour::BallMissed};

    point.StepsUntil([&] {
        point.Player(TopPlayer).AnimatedMovementSystem->IsAfterShotImpactPhase = false;
        return point.Hits.Count() == 2;
    });

    EXPECT_EQ(missed.Count(), 1);
    EXPECT_THAT(point.TakeBugReports(), testing::Contains(testing::HasSubstr("Auto-adjustment Fail")));
}

TEST(BallReach, WhoAimsAfterTheSwingGetsABallBackOnlyIfItIsStillBesideTheRacket) {
    const struct {
        float SecondsLeft, Aside;
        int Hits;
    } cases[] = {{0.03f, 0, 2}, {0, 0, 2}, {0, 3, 1}};
    for (const auto& c : cases) {
        TestPoint point;
        point.Serve();
        Character& receiver = point.Player(TopPlayer);
        const auto swingInVain = [&](int steps) {
            for (; steps > 0; --steps) {
                receiver.AnimatedMovementSystem->IsAfterShotImpactPhase = false;
                point.Steps(1);
            }
        };
        point.StepsUntil([] { return Grid::BM->BallComponent()->TimeToReturnHit > 0; });
        while (Grid::BM->BallComponent()->TimeToReturnHit > c.SecondsLeft) swingInVain(1);
        receiver.SetPosition(receiver.RootTransform().Position() + glm::vec3(c.Aside, 0, 0));
        point.Receiver().SetNextHitPoint(std::make_shared<ShotPoint>(Return()));
        swingInVain(15);
        EXPECT_EQ(point.Hits.Count(), c.Hits);
    }
}

TEST(BallReach, ABallThatPassesTwoMetresBesideTheSwingIsNotStruck) {
    TestPoint point;
    point.Serve();
    point.Receiver().SetNextHitPoint(std::make_shared<ShotPoint>(Return()));
    Character& receiver = point.Player(TopPlayer);
    point.StepsUntil([&] { return receiver.AnimatedMovementSystem->IsAfterShotImpactPhase; });

    receiver.SetPosition(receiver.RootTransform().Position() + glm::vec3(3, 0, 0));
    point.Steps(15);

    EXPECT_EQ(point.Hits.Count(), 1);
    EXPECT_THAT(point.TakeBugReports(), testing::Each(testing::HasSubstr("Auto-adjustment Fail")));
}

TEST(BallReach, NobodyStrikesWithTheBackToTheNet) {
    TestPoint point;
    point.Serve();
    point.Receiver().SetNextHitPoint(std::make_shared<ShotPoint>(Return()));
    Character& receiver = point.Player(TopPlayer);
    point.StepsUntil([&] { return receiver.AnimatedMovementSystem->IsAfterShotImpactPhase; });
    engine::EventLog missed{CharacterGameBehaviour::BallMissed};

    receiver.RootTransform().SetRotation(engine::NoRotation);
    point.Steps(8);

    EXPECT_EQ(point.Hits.Count(), 1);
    EXPECT_EQ(missed.Count(), 0);
    point.TakeBugReports();  // the planner may have noticed that its plan came to nothing
}
