#include "support/TestRally.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/character/model/Character.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "recording/replay/ActionReplayExecutionController.h"

TestRally::TestRally(glm::vec3 receiverPlace, PlayerCourtSides side, TestMatchSettings settings) : TestMatch(settings) {
    Restart(receiverPlace, side);
}

void TestRally::Restart(glm::vec3 receiverPlace, PlayerCourtSides side) {
    _side = side;
    Grid::JDG->NewServeMatch();
    Grid::JDG->EndServing();

    Player(Invert(side)).GameBehaviour()->ForceGameState(GameStates::RecoveryMovement);
    Receiver().GameBehaviour()->ForceGameState(GameStates::PrepareReturnShot);
    Movement().StopAndSetPosition(Turned(receiverPlace), /*isUpdateAnimation*/ true);
    Steps(1);
}

void TestRally::Strike(const Shot& shot) {
    Grid::ActionReplayExecutionController->ActionsToExecute.Add([&] { Launch(shot, /*isAnnounced*/ true); });
    Steps(1);
}

std::shared_ptr<AutoAdjustment::AdjustmentParametrs> TestRally::PlanAgainst(const Shot& shot) {
    engine::EventLog plans{CharacterAutoAjustment::AutoAdjustment_E};
    Strike(shot);
    StepsUntil([&] { return plans.Count() > 0; }, CharacterAutoAjustment::StepsFromStrikeToMove);
    return plans.Last().AdjustmentParametrs;
}

void TestRally::HangBall() {
    Launch({}, /*isAnnounced*/ false);
}

void TestRally::Launch(const Shot& shot, bool isAnnounced) {
    HitInfo hit = HitInfo::Create(
        {.StartPos = Turned(shot.From),
         .TargetPos = Turned(shot.To),
         .ShotType = shot.Type,
         .HandType = ShotHandTypes::Forehand,
         .Power = shot.Power,
         .ShotFromCourtSide = Invert(_side),
         .Character = &Player(Invert(_side)),
         .NetHitCoeff = shot.NetError,
         .NormalRandomValue = shot.NetError > 0 ? 1 : 0.5f,
         .SyntheticBallSpeedModifier = V2_PhysicsBallMotionModel::BallPhysicsParameters.SyntheticBallSpeedModifier});
    Grid::BM->Strike(hit, {.CreateNewBall = true, .StartFlight = isAnnounced});
    if (!isAnnounced) return;

    HitBallEventArgs news(hit);
    CharacterGameBehaviour::PreHitBall_E.Raise(news);
    CharacterGameBehaviour::HitBall_E.Raise(news);
}

void TestRally::OrderReturn(glm::vec3 place, float moveTime, AdjustmentShotTypes swing) {
    const auto point = std::make_shared<AutoAdjustment::AdjustmentPoint>(
        AutoAdjustment::AdjustmentPoint{.CharacterPos = Turned(place),
                                        .BallReturnPos = Turned(place + glm::vec3(1, 1, 1)),
                                        .AdjustmentShotType = swing,
                                        .HandType = ShotHandTypes::Forehand,
                                        .IsReachableByDistance = true,
                                        .IsReachableByHeight = true,
                                        .TimeSpanType = AdjustmentTimeSpanTypes::Perfect,
                                        .MoveTime = moveTime});
    point->BallTimeToReachReturnPoint = moveTime + point->ShotDuration();
    Movement().SetMovePoint({.Target = point->CharacterPos,
                             .IsDelayNextMotion = true,
                             .AdjustmentParametrs = std::make_shared<AutoAdjustment::AdjustmentParametrs>(point)});
}

void TestRally::Aim(ShotTypes type) {
    Receiver().GameBehaviour()->SetNextHitPoint(std::make_shared<ShotPoint>(Turned({0, 0, 8}), type));
}

AnimatedMovementSystem& TestRally::Movement() const {
    return *Receiver().AnimatedMovementSystem;
}

glm::vec3 TestRally::Place() const {
    return Turned(Receiver().RootTransform().Position());
}

glm::vec3 TestRally::Turned(glm::vec3 position) const {
    return IsBottom(_side) ? position : position * glm::vec3(-1, 1, -1);
}
