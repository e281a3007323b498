#pragma once

#include <vector>

#include "engine/math/Bounds.h"

namespace engine {
class Transform;
}
class Area;
class Court;
class CourtAreaHighlightController;
class HitPoint;
class Line;

/// The names of what lies on a court; read them through CourtAreas. Left and right are the world's, for both halves.
/// Everything here is a child of the court's object and lives as long as it.
struct OnCourtAreasAndPoints {
    /// The ground with its run-out. A ball that leaves it is out of the game.
    engine::Bounds CourtCollider;

    /// Takes the pointer over all of that ground.
    Court* CourtInput = nullptr;

    /// The centre of the court, on the net line.
    engine::Transform* CourtCenterPoint = nullptr;

    /// Where that point was put. The rules ask many times a step, and a court never moves.
    glm::vec3 CourtCenter{0};

    // Where the server stands, where the receiver stands, and where a player waits in a rally or at the net.
    engine::Transform *BottomLeftServeStartPoint = nullptr, *BottomRightServeStartPoint = nullptr;
    engine::Transform *TopLeftServeStartPoint = nullptr, *TopRightServeStartPoint = nullptr;
    engine::Transform *BottomSideStartPointLeft = nullptr, *BottomSideStartPointRight = nullptr;
    engine::Transform *TopSideStartPointLeft = nullptr, *TopSideStartPointRight = nullptr;
    engine::Transform *BottomSideCenterPoint = nullptr, *TopSideCenterPoint = nullptr;
    engine::Transform *BottomNetMovePoint = nullptr, *TopNetMovePoint = nullptr;

    // The default aim of a serve into each service box.
    engine::Transform *BottomLeftServePoint = nullptr, *BottomRightServePoint = nullptr;
    engine::Transform *TopLEftServePoint = nullptr, *TopRightServePoint = nullptr;

    // The fixed targets of computer players.
    engine::Transform *BottomLeftShotPoint = nullptr, *BottomCenterShotPoint = nullptr, *BottomRightShotPoint = nullptr;
    engine::Transform *BottomFarLeftShotPoint = nullptr, *BottomFarRightShotPoint = nullptr;
    engine::Transform *TopLeftShotPoint = nullptr, *TopCenterShotPoint = nullptr, *TopRightShotPoint = nullptr;
    engine::Transform *TopFarLeftShotPoint = nullptr, *TopFarRightShotPoint = nullptr;
    engine::Transform *ShotPointStep = nullptr, *SpecifyShotPoint = nullptr;

    // The parents of each half's HitPoint markers, and two markers by name.
    engine::Transform *BottomHitPoints = nullptr, *TopHitPoints = nullptr;
    HitPoint *TopLeftServePoint = nullptr, *TopLeftHitPoint = nullptr;

    // The targets among which the angle of a swipe chooses: three deep and two short ones, all on the top half.
    engine::Transform *SwipeTopLeftPoint = nullptr, *SwipeTopMiddlePoint = nullptr, *SwipeTopRightPoint = nullptr;
    engine::Transform *SwipeBottomLeftPoint = nullptr, *SwipeBottomRightPoint = nullptr;

    // Where the characters practise in the club.
    engine::Transform* WarmUpPoint_Bottom = nullptr;
    engine::Transform* ServeTrainingPoint_Bottom_Left = nullptr;
    engine::Transform* ServeTrainingPoint_Bottom_Middle = nullptr;
    engine::Transform* ServeTrainingPoint_Bottom_Right = nullptr;
    engine::Transform* ServeSimulationTrainingPoint_Bottom_Right = nullptr;

    // The singles court, its halves, and the four service boxes.
    Area* FullCourtArea = nullptr;
    Area *BottomArea = nullptr, *TopArea = nullptr;
    Area *BottomLeftArea = nullptr, *BottomRightArea = nullptr, *TopLeftArea = nullptr, *TopRightArea = nullptr;

    // The back court of each half, between service line and baseline.
    Area *BottomMiddleArea = nullptr, *TopMiddleArea = nullptr;
    Area *TopMiddleLeftArea = nullptr, *TopMiddleRightArea = nullptr;

    // Behind the baselines: where a server may stand, and where a receiver may move while the serve is prepared.
    Area *BottomLeftServeArea = nullptr, *BottomRightServeArea = nullptr;
    Area *TopLeftServeArea = nullptr, *TopRightServeArea = nullptr;
    Area *BottomLeftServeMoveArea = nullptr, *BottomRightServeMoveArea = nullptr;
    Area *TopLeftServeMoveArea = nullptr, *TopRightServeMoveArea = nullptr;

    /// The band along the net into which nobody is sent.
    Area* NetBufferArea = nullptr;
    /// Lessons move and resize it to be their target.
    Area* ModifiableArea = nullptr;

    // How far the stick takes the bottom player, and the lines at which such a run stops.
    Area *FullJoystickMovementArea = nullptr, *LeftJoystickMovementArea = nullptr, *RightJoystickMovementArea = nullptr;
    Line *BaselineAnchorLine = nullptr, *MiddleLowerAnchorLine = nullptr, *MiddleUpperAnchorLine = nullptr;
    Line *OptimalNetAnchorLinre = nullptr, *CloseNetAnchorLine = nullptr, *VerticalAnchorLine = nullptr;

    // The ends and the middle of each painted line.
    std::vector<engine::Transform*> BottomBaselinePoints, TopBaselinePoints;
    std::vector<engine::Transform*> BottomServeLinePoints, TopServeLinePOints;
    std::vector<engine::Transform*> LeftSidelinePoints, RightSidelinePoints;

    CourtAreaHighlightController* AreaHighlightController = nullptr;
};
