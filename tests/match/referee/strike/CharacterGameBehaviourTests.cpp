#include "match/referee/strike/CharacterGameBehaviour.h"

#include "core/session/Grid.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "support/TestPoint.h"
#include "support/VectorMatchers.h"

using enum PlayerCourtSides;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr glm::vec3 DeepInBottomHalf{0, 0, -8};

std::vector<GameStates> StatesOf(PlayerCourtSides side, const engine::EventLog<const GameStateUpdateEventArgs&>& log) {
    std::vector<GameStates> states;
    for (int i = 0; i < log.Count(); ++i) {
        if (log[i].CourtSide == side) states.push_back(log[i].NewGameState);
    }
    return states;
}

/// Tells the behaviour of a plan, as the planner would.
void AnnouncePlan(PlayerCourtSides side, AdjustmentShotTypes swing, AdjustmentTimeSpanTypes time) {
    auto point = std::make_shared<AutoAdjustment::AdjustmentPoint>();
    point->AdjustmentShotType = swing;
    point->TimeSpanType = time;
    CharacterAutoAjustment::AutoAdjustment_E.Raise(
        {{}, std::make_shared<AutoAdjustment::AdjustmentParametrs>(point), {{0, 1, -10}, {0, 0, 8}, {}}, side});
}

}  // namespace

TEST(CharacterGameBehaviour, BothCharactersFollowAPointThroughTheirStates) {
    using enum GameStates;
    TestPoint point;
    engine::EventLog changes{CharacterGameBehaviour::GameStateUpdate_E};

    point.ServeAndReturn({DeepInBottomHalf, ShotTypes::None});
    point.StepsUntil([] { return Grid::JDG->IsServeWaitAfterScore(); });

    EXPECT_THAT(StatesOf(BottomPlayer, changes), ElementsAre(Serve, RecoveryMovement, PrepareReturnShot, NotInGame));
    EXPECT_THAT(StatesOf(TopPlayer, changes), ElementsAre(PrepareReturnServe, Shot, RecoveryMovement, NotInGame));
}

TEST(CharacterGameBehaviour, AStrikePublishesItsPointBeforeItTellsOfTheBall) {
    TestPoint point;
    point.Serve();
    const auto shot = std::make_shared<ShotPoint>(DeepInBottomHalf, ShotTypes::None);
    point.Receiver().SetNextHitPoint(shot);

    std::vector<std::string> heard;
    engine::Connections listeners;
    listeners += CharacterGameBehaviour::SetHitPoint_E.Connect([&](const SetHitPointEventArgs& aim) {
        if (aim.ShotSourceCourtSide != TopPlayer) return;
        heard.push_back(
            engine::Format("{0} {1}", aim.IsExecuted ? "executed" : "next", aim.Position ? "set" : "cleared"));
    });
    listeners += CharacterGameBehaviour::PreHitBall_E.Connect([&] {
        heard.push_back(engine::Format("ball from {0}", Grid::BM->BallComponent()->HitInfo->ShotFromCourtSide));
    });
    listeners += CharacterGameBehaviour::HitBall_E.Connect([&] { heard.push_back("hit"); });
    const HitBallEventArgs& hit = point.AwaitStrike();

    EXPECT_THAT(heard, ElementsAre("executed set", "next cleared", "ball from TopPlayer", "hit"));
    EXPECT_EQ(hit.ShotPoint, shot);
    EXPECT_EQ(shot->State, ShotPointState::Executed);
    EXPECT_EQ(shot->ActualPosition, hit.TargetPos);
}

TEST(CharacterGameBehaviour, TheServeIsStruckWhenItsSwingMeetsTheBall) {
    const struct {
        PlayerCourtSides server;
        int hesitation;
        bool isTossed;
        int steps;
    } cases[] = {
        {BottomPlayer, 0, false, 71}, {BottomPlayer, 0, true, 28}, {TopPlayer, 0, false, 166},
        {TopPlayer, 0, true, 156},    {TopPlayer, 60, false, 71},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.steps);
        TestPoint point(c.server);
        point.Steps(c.hesitation);
        if (c.isTossed) point.Server().OnServeTossStart();
        point.OrderServe();
        EXPECT_EQ(point.StepsUntil([&] { return point.Hits.Count() > 0; }), c.steps);
    }
}

TEST(CharacterGameBehaviour, TheTossedBallIsWhereTheServeStarts) {
    for (const PlayerCourtSides server : {BottomPlayer, TopPlayer}) {
        TestPoint point(server);
        point.OrderServe();
        glm::vec3 tossed;
        point.StepsUntil([&] {
            if (const FakeBall* ball = Grid::BM->CurrentFakeBall()) tossed = ball->Transform().Position();
            return point.Hits.Count() > 0;
        });
        EXPECT_THAT(tossed, IsNear(point.Hits.Last().StartPos, 0.3f));
        EXPECT_FALSE(Grid::BM->CurrentFakeBall());
    }
}

TEST(CharacterGameBehaviour, OnlyTheServerServesAndOnlyItsFirstAimCounts) {
    TestPoint point;
    point.Receiver().ServeHit(1, 1, {1, 0, -5}, TimingState::None, ShotInputType::Auto);
    EXPECT_FALSE(point.Receiver().NextShotPoint());

    point.Server().ServeHit(1, 1, {1, 0, 5}, TimingState::None, ShotInputType::Auto);
    point.Server().ServeHit(1, 1, {2, 0, 5}, TimingState::None, ShotInputType::Auto);
    EXPECT_THAT(point.Server().NextHitPointPositionOrDefault(), IsNear(1, 0, 5));

    point.Server().FreeHits = true;
    point.Server().ServeHit(1, 1, {3, 0, 5}, TimingState::None, ShotInputType::Auto);
    EXPECT_THAT(point.Server().NextHitPointPositionOrDefault(), IsNear(3, 0, 5));
    EXPECT_EQ(point.Server().NextShotType(), ShotTypes::Serve);
}

TEST(CharacterGameBehaviour, AServeOutOfTurnIsReportedAndPlayedAsAPlainShot) {
    TestPoint point;
    const HitBallEventArgs& hit = point.ServeAndReturn({DeepInBottomHalf, ShotTypes::Serve});

    EXPECT_NE(hit.ShotType, ShotTypes::Serve);
    EXPECT_THAT(point.TakeBugReports(), ElementsAre(HasSubstr("Serve Shot Not In Serve Gamestate")));
}

TEST(CharacterGameBehaviour, APointThatOpensWithoutAServeBeginsWithAForehand) {
    TestPoint point;
    point.Server().SetNextHitPoint(std::make_shared<ShotPoint>(glm::vec3(0, 0, 8), ShotTypes::None));
    point.AwaitStrike();
    EXPECT_EQ(point.Player(BottomPlayer).AnimatedMovementSystem->LastShotMovement(),
              MovementState::TopspinForehandShot);
}

TEST(CharacterGameBehaviour, AWalkingServerStopsBeforeItTossesOrServes) {
    for (const bool isToss : {true, false}) {
        TestPoint point;
        CharacterMotion& motion = *point.Player(BottomPlayer).Motion();
        const glm::vec3 start = point.Player(BottomPlayer).RootTransform().Position();
        motion.SetMovePoint({.Target = start + glm::vec3(2.5f * engine::Sign(start.x), 0, 0)});
        point.Steps(10);
        ASSERT_TRUE(motion.ExecutedMovePoint);

        if (isToss) {
            point.Server().OnServeTossStart();
        } else {
            point.Server().DelayedServeHit(1, 1, Grid::JDG->GetServeShotPosition(BottomPlayer), TimingState::None);
        }
        const auto hasBegun = [&] { return point.Server().IsTossBallForServe || point.Server().NextShotPoint(); };
        EXPECT_FALSE(hasBegun());
        point.StepsUntil(hasBegun, /*maxSteps*/ 25);
        EXPECT_FALSE(motion.ExecutedMovePoint);
    }
}

TEST(CharacterGameBehaviour, AServeThatIsInterruptedIsNeverStruckAndTheNextOneIs) {
    const std::function<void(TestPoint&)> interruptions[] = {
        [](TestPoint&) { Grid::JDG->NewServeMatch(); },
        [](TestPoint& point) { point.WinPoint(BottomPlayer), point.SkipToNextServe(); },
        [](TestPoint&) { Grid::JDG->InterruptServe(), Grid::JDG->NewServeMatch(); },
    };
    for (const auto& interrupt : interruptions) {
        for (const int stepsIntoSwing : {0, 30, 70}) {
            SCOPED_TRACE(testing::Message() << &interrupt - interruptions << " after " << stepsIntoSwing);
            TestPoint point;
            point.OrderServe();
            point.Steps(stepsIntoSwing);
            interrupt(point);
            point.Steps(200);
            EXPECT_EQ(point.Hits.Count(), 0);

            const PlayerCourtSides server = Grid::JDG->ServeSide();
            point.Player(server).GameBehaviour()->ServeHit(1, 1, Grid::JDG->GetServeShotPosition(server),
                                                           TimingState::None, ShotInputType::Auto);
            EXPECT_TRUE(point.AwaitStrike().IsServeHit);
        }
    }
}

TEST(CharacterGameBehaviour, ThePlannedSwingDecidesTheShotType) {
    using Swing = AdjustmentShotTypes;
    using Time = AdjustmentTimeSpanTypes;
    const struct {
        ShotTypes commanded;
        Swing swing;
        Time time;
        ShotTypes played;
        TimingState timing = TimingState::Perfect;
    } cases[] = {
        {ShotTypes::None, Swing::Volley, Time::Barely, ShotTypes::Difficult},
        {ShotTypes::None, Swing::DifficultStretchVolley, Time::Barely, ShotTypes::DifficultStretchVolley},
        {ShotTypes::None, Swing::AdjustmentVolley, Time::Perfect, ShotTypes::Volley},
        {ShotTypes::Slice, Swing::Volley, Time::Perfect, ShotTypes::Slice},
        {ShotTypes::Slice, Swing::LowVolley, Time::Perfect, ShotTypes::QuickVolley, TimingState::Good},
        {ShotTypes::Lob, Swing::Volley, Time::Barely, ShotTypes::Lob},
    };
    TestPoint point;
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        const auto shot = std::make_shared<ShotPoint>(DeepInBottomHalf, c.commanded);
        shot->ShotPointTiming = TimingState::Perfect;
        point.Receiver().SetNextHitPoint(shot);

        AnnouncePlan(TopPlayer, c.swing, c.time);
        EXPECT_EQ(shot->ShotType, c.played);
        EXPECT_EQ(point.Receiver().CurrentShotType, c.played);
        EXPECT_EQ(shot->ShotPointTiming, c.timing);

        AnnouncePlan(TopPlayer, Swing::Topspin, Time::Perfect);
        EXPECT_EQ(shot->ShotType, c.commanded);
    }
}

TEST(CharacterGameBehaviour, NoShotIsAcceptedBetweenPoints) {
    TestPoint point;
    const auto aim = [&] {
        point.Player(BottomPlayer)
            .GameBehaviour()
            ->SetNextHitPoint(std::make_shared<ShotPoint>(glm::vec3(0, 0, 8), ShotTypes::None));
        return point.Player(BottomPlayer).GameBehaviour()->NextShotPoint() != nullptr;
    };
    point.WinPoint(TopPlayer);
    EXPECT_FALSE(aim());
    point.SkipToNextServe();
    EXPECT_TRUE(aim());
}
