#include "ai/wall/WallAI.h"

#include <set>

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "presentation/club/EnviromentController.h"
#include "support/TestPoint.h"
#include "support/VectorMatchers.h"

using enum PlayerCourtSides;

namespace {

WallAI& LetWallPlay(Character& character) {
    character.SetCommander(CommanderTypes::WallAI);
    return *character.WallAI;
}

glm::vec3 NextAim(WallAI& wall, const CharacterGameBehaviour& behaviour) {
    wall.SelectAndSetBallReturnPoint();
    return behaviour.NextHitPointPositionOrDefault();
}

}  // namespace

TEST(WallAI, ReturnsAndWalksBackFromEitherSide) {
    for (const PlayerCourtSides server : {BottomPlayer, TopPlayer}) {
        TestPoint point(server);
        WallAI& wall = LetWallPlay(point.Player(point.ReceiverSide));
        point.Serve();

        const HitBallEventArgs& hit = point.AwaitStrike();
        EXPECT_EQ(Grid::ENV->CourtAreas().GetPointCourtSide(hit.ShotPoint->PlannedPosition), server);
        EXPECT_THAT(point.Player(point.ReceiverSide).Motion()->NextMotionPosition(),
                    testing::Optional(IsNear(wall.GetBaselineCenterPoint())));
    }
}

TEST(WallAI, InTheFixedOrderItPlaysLeftFirstAndAtRandomNeverFarOut) {
    TestPoint point;
    WallAI& wall = LetWallPlay(point.Player(TopPlayer));
    const CourtAreas& court = Grid::ENV->CourtAreas();
    wall.TargetShotPointType = WallAI::TargetShotPointsType::FarSidePoints;

    wall.SetChooseDetermenisticActions(true);
    for (const auto* target :
         {court.BottomFarLeftShotPoint, court.BottomFarRightShotPoint, court.BottomFarLeftShotPoint}) {
        EXPECT_THAT(NextAim(wall, point.Receiver()), IsNear(target->Position()));
    }

    wall.SetChooseDetermenisticActions(false);
    std::set<float> widths;
    for (int shot = 0; shot < 100; ++shot) widths.insert(NextAim(wall, point.Receiver()).x);
    EXPECT_THAT(widths, testing::ElementsAre(court.BottomLeftShotPoint->Position().x, -1, 1,
                                             court.BottomRightShotPoint->Position().x));
}

TEST(WallAI, AimsBehindAnOpponentWhoRunsToTheNetFromEitherSide) {
    for (const PlayerCourtSides runner : {BottomPlayer, TopPlayer}) {
        for (const auto& [runsTo, ballTo] : {std::pair(4.0f, 10.0f), std::pair(6.5f, 11.69f)}) {
            TestPoint point(runner);
            point.Serve();
            LetWallPlay(point.Player(point.ReceiverSide));
            const float half = IsTop(runner) ? 1 : -1;

            point.Player(runner).Motion()->SetMovePoint({.Target = {1, 0, half * runsTo}});
            point.StepsUntil([&] { return point.Receiver().NextShotPoint() != nullptr; }, /*maxSteps*/ 50);

            EXPECT_THAT(point.Receiver().NextHitPointPositionOrDefault(), IsNear(1, 0, half * ballTo, 0.01f));
        }
    }
}

TEST(WallAI, ServesByItselfUnlessItIsToldToWait) {
    TestPoint point(TopPlayer);
    WallAI& wall = LetWallPlay(point.Player(TopPlayer));
    wall.IsAutoServeEnabled = false;
    Grid::JDG->NewServeMatch();
    point.Steps(200);
    EXPECT_EQ(point.Hits.Count(), 0);

    wall.IsAutoServeEnabled = true;
    Grid::JDG->NewServeMatch();
    EXPECT_EQ(point.AwaitStrike().ShotType, ShotTypes::Serve);

    wall.NoServeMode = true;
    Grid::JDG->NewServeMatch();
    EXPECT_NEAR(point.AwaitStrike().StartPos.y, CharacterGameBehaviour::DefaultTopspinShotHeight, 0.002f);
}

TEST(WallAI, ListenersMayMoveItsRecoveryWhichIsWeakEarlyInALesson) {
    TestPoint point;
    WallAI& wall = LetWallPlay(point.Player(TopPlayer));
    point.Receiver().ForceGameState(GameStates::RecoveryMovement);
    point.Serve();
    engine::EventLog commands{CharacterCommander::SetMovePointCommand_E};
    const engine::Connection coach =
        CharacterCommander::PrepareSetMovePointCommand_E.Connect([](auto& command) { command.Position.x = 3; });

    wall.RecoveryPointType = WallAI::RecoveryPointsType::NetCenter;
    wall.MoveToRecoveryPoint();
    EXPECT_FALSE(commands.Last().IsForseWeakRecovery);
    EXPECT_THAT(point.Player(TopPlayer).Motion()->NextMotionPosition(),
                testing::Optional(IsNear(3, 0, wall.GetNearNetCenterPoint().z)));

    wall.IsGameplayPhase = true;
    wall.MoveToRecoveryPoint();
    EXPECT_TRUE(commands.Last().IsForseWeakRecovery);
}

TEST(WallAI, InTheFreePracticeItPlaysToItsMarkers) {
    TestMatch match({.Type = MatchTypes::Free, .IsPlayedByWalls = true});
    WallAI& wall = *match.Player(TopPlayer).WallAI;
    CharacterGameBehaviour& behaviour = *match.Player(TopPlayer).GameBehaviour();

    wall.CustomShotPointTransform->Transform().SetPosition({2, 0, -5});
    EXPECT_THAT(NextAim(wall, behaviour), IsNear(2, 0, -5));

    Grid::JDG->InterruptAndEndMatch(false, false);
    EXPECT_FALSE(wall.CustomShotPointTransform);
    EXPECT_FALSE(wall.CustomRecoveryPointTransform);
}
