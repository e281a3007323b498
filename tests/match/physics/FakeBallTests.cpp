#include <gtest/gtest.h>

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "data/profile/PlayerData.h"
#include "engine/animation/Animator.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/MatchInfo.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "support/TestCourt.h"
#include "support/TestMatch.h"
#include "support/VectorMatchers.h"

namespace {

using Behaviour = FakeBall::FakeBallBehaviourType;

class FakeBallTest : public testing::Test {
protected:
    FakeBallTest() {
        server.Init(std::make_shared<PlayerData>(), "Server", /*isAI*/ false, PlayerCourtSides::BottomPlayer);
        server.Body()->Animator().SetEnabled(false);
    }

    /// Lifts or lowers the whole body until its left hand is at `height`.
    glm::vec3 HoldHandAt(float height) {
        const engine::Transform& hand = server.Body()->HandPivotLeft();
        server.SetPosition(server.RootTransform().Position() + glm::vec3(0, height - hand.Position().y, 0));
        return hand.Position();
    }

    FakeBall& Create(Behaviour behaviour) {
        Grid::BM->CreateFakeBall({0, 1, 0}, server.Body(), behaviour);
        return *Grid::BM->CurrentFakeBall();
    }

    TestCourt rig;
    Character& server = engine::Instantiate<Character>(Character::Template);
};

TEST_F(FakeBallTest, ATossLeavesTheHandAndHangsAtTheHeightOfTheServe) {
    const FakeBall& ball = Create(Behaviour::Toss);
    rig.Steps(10);
    const glm::vec3 hand = HoldHandAt(1.9f);
    rig.Steps(4);
    EXPECT_THAT(ball.Transform().Position(), IsNear(hand));

    rig.Steps(3);
    HoldHandAt(1);
    rig.Steps(49);
    for (; ball.NormalizedTossTime() * FakeBall::SERVE_TOSS_TIME < 1.91f; rig.Steps(1)) {
        EXPECT_THAT(ball.Transform().Position(), IsNear(hand.x, 2.72f, hand.z, 0.03f));
    }
}

TEST_F(FakeBallTest, ABouncedBallTurnsAtTheGroundAndAtTheHand) {
    HoldHandAt(1.1f);
    const FakeBall& ball = Create(Behaviour::Bounse);
    rig.Steps(10);
    float lowest = 9, highest = 0;
    for (int step = 0; step < 100; ++step) {
        rig.Steps(1);
        lowest = std::min(lowest, ball.Transform().Position().y);
        highest = std::max(highest, ball.Transform().Position().y);
    }
    constexpr float OneStep = 2.9f * 0.02f;
    EXPECT_NEAR(lowest, 0.1f - OneStep / 2, OneStep / 2);
    EXPECT_NEAR(highest, 1.1f + OneStep / 2, OneStep / 2);
}

TEST_F(FakeBallTest, TheClubsSmallBallIsTakenAwayBeforeAMatchStarts) {
    EXPECT_FLOAT_EQ(Create(Behaviour::None).Transform().LocalScale().x, 0.43f);

    Grid::SEC->CurrentMatch = std::make_shared<MatchInfo>();
    rig.Frames(1);
    EXPECT_FALSE(Grid::BM->CurrentFakeBall());

    Grid::SEC->CurrentMatch->IsStarted = true;
    const engine::Ref<FakeBall> first = &Create(Behaviour::InHand);
    EXPECT_FLOAT_EQ(Create(Behaviour::None).Transform().LocalScale().x, 0.7f);
    rig.Frames(1);
    EXPECT_FALSE(first);
    EXPECT_TRUE(Grid::BM->CurrentFakeBall());
}

TEST(FakeBall, OnlyInAReplayDoesATossThatIsNotServedEndByItself) {
    for (const MatchTypes type : {MatchTypes::Replay, MatchTypes::Server}) {
        TestMatch match({.Type = type});
        if (Grid::JDG->ServeSide() != PlayerCourtSides::BottomPlayer) {
            match.WinPoint(PlayerCourtSides::BottomPlayer);
            match.SkipToNextServe();
        }
        Character& server = match.Player(PlayerCourtSides::BottomPlayer);
        server.GameBehaviour()->OnServeTossStart();
        match.StepsUntil(
            [] { return Grid::BM->CurrentFakeBall() && Grid::BM->CurrentFakeBall()->NormalizedTossTime() > 0.68f; });
        EXPECT_TRUE(server.GameBehaviour()->IsTossBallForServe);

        const engine::Ref<FakeBall> tossed = Grid::BM->CurrentFakeBall();
        match.Steps(3);
        const bool goesOn = type != MatchTypes::Replay;
        EXPECT_EQ(server.GameBehaviour()->IsTossBallForServe, goesOn);
        EXPECT_EQ(Grid::BM->CurrentFakeBall() == tossed.Get(), goesOn);
        EXPECT_TRUE(Grid::BM->CurrentFakeBall());
    }
}

}  // namespace
