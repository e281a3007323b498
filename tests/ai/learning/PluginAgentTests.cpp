#include <gmock/gmock.h>

#include "ai/knowledge/ACManager.h"
#include "ai/learning/AgentFallbacks.h"
#include "ai/learning/PluginAgent.h"
#include "core/session/Grid.h"
#include "core/util/IRecordPartSerializableExtentions.h"
#include "match/physics/court/Area.h"
#include "match/referee/Judge.h"
#include "support/TestMatch.h"

namespace {

/// A bottom agent that is shown made-up frames.
class PluginAgentTest : public testing::Test {
protected:
    PluginAgentTest() {
        Agent.CreateAgent(/*isBottom*/ true, Grid::ACM().IniFile());
        Agent.MatchStart();
        Own.Position = {1, 0, -12};
        Opponent.Position = Frame.Ball.Position = {-1, 0, 12};
    }

    /// From now on the agent gives this answer.
    TennisActionExt& Answer(ActionsType type, glm::vec3 position) {
        _answer = {};
        _answer.Action.ActionType = type;
        _answer.Action.Position = position;
        Agent.StandIn = [this](const AgentView&, bool) { return _answer; };
        return _answer;
    }

    std::optional<TennisAction> Act() {
        NextFrame();
        const auto action = Agent.OnNextFrame_Acting(Frame, _frameNo);
        ForgetNews();
        return action;
    }

    ActionsType ActType() { return Act().value_or(TennisActionExt::NotFound().Action).ActionType; }

    void Watch(GameStates state, int frames = 1, bool doLearning = true) {
        Own.GameState = state;
        while (frames-- > 0) {
            NextFrame();
            Agent.OnNextFrame_Learning(Frame, _frameNo, doLearning);
            ForgetNews();
        }
    }

    TennisActionExt Ask(GameStates state) {
        Own.GameState = state;
        return Agent.Ask({Frame, _frameNo, /*IsBottom*/ true});
    }

    static void Order(PositionedAction& point, glm::vec3 position) {
        point.SetPosition(position);
        point.IsNew = true;
    }

    void BallComesHalfWay() { Frame.Ball.Position = {0, 1, -1}; }

    TestMatch Match;
    PluginAgent Agent;
    GameFrame Frame;
    PlayerFrame &Own = Frame.BottomPlayer, &Opponent = Frame.TopPlayer;

    static constexpr ActionsType Move = ActionsType::SetMovePoint, Hit = ActionsType::SetHitPoint;
    static constexpr ActionsType Nothing = ActionsType::ActionNotFound;

private:
    void NextFrame() { Frame.Time = 0.02f * ++_frameNo; }
    void ForgetNews() {
        for (PlayerFrame* player : {&Own, &Opponent}) {
            player->ActionPoints.ExecutedMovePoint.IsNew = player->ActionPoints.ExecutedPlannedHitPoint.IsNew = false;
        }
    }

    TennisActionExt _answer;
    std::int32_t _frameNo = 0;
};

TEST(TennisActionExt, KeepsTheLayoutThatTheLibraryReads) {
    using namespace IRecordPartSerializableExtentions;
    EXPECT_EQ(GetAsBytes(TennisActionExt()), engine::Bytes(86));

    engine::Bytes record(86);
    record[55] = 7;
    record[66] = 3;
    record[81] = 0x3F;
    record[82] = 2;
    TennisActionExt read;
    GetFromBytes(read, record);
    EXPECT_TRUE(read.IsPowered);
    EXPECT_FALSE(read.IsPowerShotReady);
    EXPECT_EQ(read.QuickRecoveryStamina, TennisActionExt::StaminaLevel(1));
    EXPECT_EQ(read.RecoveryDelay, 0.5f);
    EXPECT_EQ(read.OppDirection, OppMovesTowardsBallType::OPPONENT_MOVES_FROM_BALL);
}

TEST(AgentLearning, TellsWhetherTheOpponentRunsToTheBall) {
    using enum OppMovesTowardsBallType;
    const auto direction = [](glm::vec3 goal) { return AgentLearning::GetOppDirection({0, 0, 10}, goal, {3, 1, 10}); };
    EXPECT_EQ(direction({1, 0, 10}), OPPONENT_MOVES_TOWARDS_BALL);
    EXPECT_EQ(direction({-1, 0, 10}), OPPONENT_MOVES_FROM_BALL);
    EXPECT_EQ(direction({0, 0, 10}), OPPONENT_STILL);
    EXPECT_EQ(direction({0, 0, 12}), OPPONENT_STILL);
}

TEST_F(PluginAgentTest, ARecoveryIsLearnedWithItsLastPlaceAndItsFirstDelay) {
    Watch(GameStates::RecoveryMovement, 15);
    Order(Own.ActionPoints.ExecutedMovePoint, {0, 0, -10});
    Watch(GameStates::RecoveryMovement, 10);
    Order(Own.ActionPoints.ExecutedMovePoint, {-2, 0, -6});
    Own.ActionPoints.ExecutedMovePoint.IsFastMotion = true;
    Watch(GameStates::RecoveryMovement);
    Watch(GameStates::PrepareReturnShot);

    EXPECT_NEAR(Agent.LastLearningRecoveryDelay(), 0.3f, 1e-5f);
    const TennisAction recovery = Ask(GameStates::RecoveryMovement).Action;
    EXPECT_EQ(recovery.Position, glm::vec3(-2, 0, -6));
    EXPECT_TRUE(recovery.IsFastMotion);
}

TEST_F(PluginAgentTest, APowerShotIsLearnedFromTheFrameBeforeItsStrike) {
    Watch(GameStates::PrepareReturnServe);
    BallComesHalfWay();
    Own.PowerShotState = PowerShotStates::Activated;
    Watch(GameStates::PrepareReturnServe);
    Own.PowerShotState = PowerShotStates::Recharging;
    Order(Own.ActionPoints.ExecutedPlannedHitPoint, {3, 0, 9});
    Watch(GameStates::Shot, 3);

    EXPECT_EQ(engine::AsText(Agent.GetRefLog()), "@ 0 early\n@ 1 late\n");
    EXPECT_TRUE(Ask(GameStates::PrepareReturnServe).IsPowered);
}

TEST_F(PluginAgentTest, WhatTheAgentPlaysItselfIsNotLearnedAfterwards) {
    Watch(GameStates::RecoveryMovement, 1, /*doLearning*/ false);
    Watch(GameStates::PrepareReturnShot, 1, /*doLearning*/ false);
    Watch(GameStates::PrepareReturnShot);
    EXPECT_EQ(Agent.GetKnowledgeActionsCount2(), AI::KnowledgeSize::Zero);
}

TEST_F(PluginAgentTest, AMoveThatThePointEndedIsNotTakenForTheNextPointsAnswer) {
    Watch(GameStates::RecoveryMovement);
    Opponent.GameState = GameStates::ServePreparation;
    Watch(GameStates::PrepareReceiveServe, 2);
    Opponent.GameState = GameStates::Serve;
    Watch(GameStates::PrepareReturnServe);
    EXPECT_EQ(engine::AsText(Agent.GetRefLog()), "@ 1 receive\n");
}

TEST_F(PluginAgentTest, AServerWalksToHisPlaceAndServesWhenHeStandsThere) {
    Own.GameState = GameStates::ServePreparation;
    TennisActionExt& serve = Answer(Hit, {-2, 0, 6});
    serve.Action.ShotType = ShotTypes::Serve;
    serve.ServePosition = {3, 0, -12};

    EXPECT_EQ(Act().value().Position, serve.ServePosition);
    EXPECT_EQ(ActType(), Nothing);  // this frame was recorded before the order was carried out
    Order(Own.ActionPoints.ExecutedMovePoint, serve.ServePosition);
    EXPECT_EQ(ActType(), Nothing);

    Own.ActionPoints.ExecutedMovePoint.SetPosition(std::nullopt);
    Answer(Move, {});
    EXPECT_EQ(Act().value().Position, glm::vec3(-2, 0, 6));
    EXPECT_EQ(ActType(), Nothing);
}

TEST_F(PluginAgentTest, AServeThatSomebodyElseHasStruckIsNotServedAgain) {
    Own.GameState = GameStates::ServePreparation;
    TennisActionExt& serve = Answer(Hit, {-2, 0, 6});
    serve.Action.ShotType = ShotTypes::Serve;
    serve.ServePosition = {3, 0, -12};
    EXPECT_EQ(ActType(), Move);

    Own.GameState = GameStates::Serve;
    EXPECT_EQ(ActType(), Nothing);
    Own.GameState = GameStates::RecoveryMovement;
    Answer(Move, {0, 0, -12});
    EXPECT_EQ(ActType(), Move);
}

TEST_F(PluginAgentTest, AReturnIsDecidedTwiceAndAPowerShotBeginsWithItsButton) {
    Own.GameState = GameStates::PrepareReturnShot;
    Answer(Hit, {3, 0, 9}).IsPowered = true;
    EXPECT_EQ(Act().value().ShotCircleModifier, ShotCircleModifierType::None);
    EXPECT_EQ(ActType(), Nothing);

    BallComesHalfWay();
    Own.PowerShotState = PowerShotStates::ReadyToUse;
    EXPECT_EQ(ActType(), ActionsType::ActivatePowerShot);
    EXPECT_EQ(ActType(), Hit);
    EXPECT_EQ(ActType(), Nothing);
    EXPECT_EQ(Agent.Stats().ActingFrames, 2u);
}

TEST_F(PluginAgentTest, ARecoveryWaitsForTheAgentsOwnDelay) {
    for (const auto& [delay, expectedSteps] : {std::pair{0.05f, 0}, {0.07f, 4}, {0.49f, 25}}) {
        Agent.ForgetDecisions();
        Own.GameState = GameStates::RecoveryMovement;
        Answer(Move, {0, 0, -12}).RecoveryDelay = delay;
        int steps = 0;
        while (!Act() && steps < 100) ++steps;
        EXPECT_EQ(steps, expectedSteps);
    }
}

TEST_F(PluginAgentTest, TheReceiverFollowsAServerWhoHasReallyGone) {
    Own.GameState = GameStates::PrepareReceiveServe;
    Opponent.GameState = GameStates::ServePreparation;
    Answer(Move, {3, 0, -13});
    EXPECT_EQ(ActType(), Move);

    Answer(Move, {4, 0, -13});
    Order(Opponent.ActionPoints.ExecutedMovePoint, {-3, 0, 12});
    EXPECT_EQ(ActType(), Nothing);

    Answer(Move, {5, 0, -13});
    Order(Opponent.ActionPoints.ExecutedMovePoint, {-3.3f, 0, 12});
    Opponent.Position.x = -1.9f;
    EXPECT_EQ(ActType(), Nothing);

    Opponent.Position.x = -2.1f;
    EXPECT_EQ(Act().value().Position.x, 4);
    EXPECT_EQ(ActType(), Nothing);
}

TEST_F(PluginAgentTest, AReceiverWithoutKnowledgeStaysWhateverTheServerDoes) {
    Own.GameState = GameStates::PrepareReceiveServe;
    EXPECT_EQ(ActType(), Nothing);
    Order(Opponent.ActionPoints.ExecutedMovePoint, {-3, 0, 12});
    EXPECT_EQ(ActType(), Nothing);
    Opponent.Position.x = -3;
    EXPECT_EQ(ActType(), Nothing);
    EXPECT_EQ(Agent.GetAgentMessage(), "2: <color=red>Action not found</color>");
}

TEST_F(PluginAgentTest, WithoutAnAnswerOrWithoutAnAgentTheFallbacksPlay) {
    for (const bool hasAgent : {true, false}) {
        if (!hasAgent) Agent.DestroyAgent();
        Own.GameState = GameStates::ServePreparation;
        const TennisAction serve = Act().value();
        EXPECT_TRUE(serve.IsServeHitPoint());
        EXPECT_TRUE(Grid::JDG->TopServeTargetArea().Contains(serve.Position));

        Own.GameState = GameStates::RecoveryMovement;
        EXPECT_LT(Act().value().Position.z, -10);

        Own.GameState = GameStates::PrepareReturnShot;
        Agent.IsDynamicShotActionFallback = false;
        EXPECT_EQ(glm::abs(Act().value().Position), glm::vec3(1.5f, 0, 8.5f));

        Own.GameState = GameStates::PrepareReturnServe;
        Agent.IsDynamicShotActionFallback = true;
        EXPECT_GT(Act().value().Position.x, 1.5f);
    }

    Agent.CreateAgent(/*isBottom*/ true, "UseForcedMoves=0");
    Own.GameState = GameStates::RecoveryMovement;
    EXPECT_EQ(ActType(), Nothing);
}

}  // namespace
