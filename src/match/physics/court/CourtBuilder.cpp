#include "match/physics/court/CourtBuilder.h"

#include "engine/scene/SceneObject.h"
#include "match/input/gestures/Court.h"
#include "match/physics/court/CourtAreaHighlightController.h"
#include "match/physics/court/CourtAreas.h"
#include "match/physics/court/CourtSurroundings.h"
#include "match/physics/court/Line.h"
#include "match/physics/flight/PhysicConsts.h"

namespace {

// Distances from the centre, in metres. The pairs are across (x) and along (y) the court.
constexpr float Baseline = flight::PhysicConsts::courtLength;
constexpr float Sideline = flight::PhysicConsts::courtWidth / 2;
constexpr float ServiceLine = 6.4f;
constexpr float NetBuffer = 1.2f;
constexpr float NetPosition = 3;
constexpr glm::vec2 ServeAim{2, 5.5f};

// Where practice partners wait and aim: short angles that can be too good, and depth that can be too long; on the
// player's half, so that a beginner gets half of these balls back. From the baseline itself every deep ball would be a
// half volley.
constexpr glm::vec2 Shot{3.2f, 6.6f}, ShotAtPlayer{2.6f, 7.9f};
constexpr float CenterShot = 10.85f, CenterShotAtPlayer = 10.7f;
constexpr float RallyPosition = Baseline + 1.5f;

class Builder {
public:
    Builder(engine::SceneObject& root, CourtAreas& court) : _root(root), _court(court) {}

    void AddStandingPoints();
    void AddTargets();
    void AddHitPoints();
    void AddPaintedAreas();
    void AddServeAreas();
    void AddStickLimits();
    void AddLinePoints();
    void AddClubPlaces(const CourtSurroundings& surroundings);

private:
    engine::Transform* Place(std::string name, const CourtSurroundings::Place& place) {
        engine::Transform& node = _root.CreateChild(std::move(name)).Transform();
        node.SetLocal({place.Position, engine::Euler(0, place.Yaw, 0)});
        return &node;
    }

    /// Whoever stands there faces the net.
    engine::Transform* Point(std::string name, float x, float z) {
        return Place(std::move(name), {{x, 0, z}, z > 0 ? 180.0f : 0.0f});
    }

    Area* Box(std::string name, glm::vec2 min, glm::vec2 max) {
        return &Area::CreateBox(_root, std::move(name), min, max);
    }

    engine::SceneObject& _root;
    CourtAreas& _court;
};

void Builder::AddStandingPoints() {
    // The server may step 0.5 m towards the centre from here, and so never crosses it.
    constexpr glm::vec2 Server{0.9f, 12.1f};
    constexpr glm::vec2 Receiver{3.2f, 12.9f};

    _court.CourtCenterPoint = Point("CourtCenterPoint", 0, 0);
    _court.CourtCenter = _court.CourtCenterPoint->Position();
    _court.BottomLeftServeStartPoint = Point("BottomLeftServeStartPoint", -Server.x, -Server.y);
    _court.BottomRightServeStartPoint = Point("BottomRightServeStartPoint", Server.x, -Server.y);
    _court.TopLeftServeStartPoint = Point("TopLeftServeStartPoint", -Server.x, Server.y);
    _court.TopRightServeStartPoint = Point("TopRightServeStartPoint", Server.x, Server.y);
    _court.BottomSideStartPointLeft = Point("BottomSideStartPointLeft", -Receiver.x, -Receiver.y);
    _court.BottomSideStartPointRight = Point("BottomSideStartPointRight", Receiver.x, -Receiver.y);
    _court.TopSideStartPointLeft = Point("TopSideStartPointLeft", -Receiver.x, Receiver.y);
    _court.TopSideStartPointRight = Point("TopSideStartPointRight", Receiver.x, Receiver.y);
    _court.BottomSideCenterPoint = Point("BottomSideCenterPoint", 0, -RallyPosition);
    _court.TopSideCenterPoint = Point("TopSideCenterPoint", 0, RallyPosition);
    _court.BottomNetMovePoint = Point("BottomNetMovePoint", 0, -NetPosition);
    _court.TopNetMovePoint = Point("TopNetMovePoint", 0, NetPosition);
}

void Builder::AddTargets() {
    constexpr glm::vec2 FarShot{3.6f, 10.5f};
    constexpr glm::vec2 DeepSwipe{3, 10};
    constexpr glm::vec2 ShortSwipe{3.2f, 5.5f};

    _court.BottomLeftServePoint = Point("BottomLeftServePoint", -ServeAim.x, -ServeAim.y);
    _court.BottomRightServePoint = Point("BottomRightServePoint", ServeAim.x, -ServeAim.y);
    _court.TopLEftServePoint = Point("TopLEftServePoint", -ServeAim.x, ServeAim.y);
    _court.TopRightServePoint = Point("TopRightServePoint", ServeAim.x, ServeAim.y);

    _court.BottomLeftShotPoint = Point("BottomLeftShotPoint", -ShotAtPlayer.x, -ShotAtPlayer.y);
    _court.BottomRightShotPoint = Point("BottomRightShotPoint", ShotAtPlayer.x, -ShotAtPlayer.y);
    _court.TopLeftShotPoint = Point("TopLeftShotPoint", -Shot.x, Shot.y);
    _court.TopRightShotPoint = Point("TopRightShotPoint", Shot.x, Shot.y);
    _court.BottomCenterShotPoint = Point("BottomCenterShotPoint", 0, -CenterShotAtPlayer);
    _court.TopCenterShotPoint = Point("TopCenterShotPoint", 0, CenterShot);
    _court.BottomFarLeftShotPoint = Point("BottomFarLeftShotPoint", -FarShot.x, -FarShot.y);
    _court.BottomFarRightShotPoint = Point("BottomFarRightShotPoint", FarShot.x, -FarShot.y);
    _court.TopFarLeftShotPoint = Point("TopFarLeftShotPoint", -FarShot.x, FarShot.y);
    _court.TopFarRightShotPoint = Point("TopFarRightShotPoint", FarShot.x, FarShot.y);
    _court.ShotPointStep = Point("ShotPointStep", 0, ServiceLine);
    _court.SpecifyShotPoint = Point("SpecifyShotPoint", 0, Shot.y);

    _court.SwipeTopLeftPoint = Point("SwipeTopLeftPoint", -DeepSwipe.x, DeepSwipe.y);
    _court.SwipeTopMiddlePoint = Point("SwipeTopMiddlePoint", 0, DeepSwipe.y);
    _court.SwipeTopRightPoint = Point("SwipeTopRightPoint", DeepSwipe.x, DeepSwipe.y);
    _court.SwipeBottomLeftPoint = Point("SwipeBottomLeftPoint", -ShortSwipe.x, ShortSwipe.y);
    _court.SwipeBottomRightPoint = Point("SwipeBottomRightPoint", ShortSwipe.x, ShortSwipe.y);
}

void Builder::AddHitPoints() {
    using enum HitPoint::HitPoints;

    _court.BottomHitPoints = Point("BottomHitPoints", 0, -ServiceLine);
    _court.TopHitPoints = Point("TopHitPoints", 0, ServiceLine);
    for (engine::Transform* half : {_court.BottomHitPoints, _court.TopHitPoints}) {
        const auto mark = [half](HitPoint::HitPoints type, float x, float fromNet) {
            engine::SceneObject& object = half->Object().CreateChild("HitPoint");
            object.Transform().SetPosition({x, 0, std::copysign(fromNet, half->Position().z)});
            return &object.Add<HitPoint>([type](HitPoint& marker) { marker.PointType = type; });
        };
        HitPoint* leftServe = mark(ServePoint, -ServeAim.x, ServeAim.y);
        mark(ServePoint, ServeAim.x, ServeAim.y);
        HitPoint* leftReturn = mark(ReturnPoint, -Shot.x, Shot.y);
        mark(ReturnPoint, 0, Shot.y);
        mark(ReturnPoint, Shot.x, Shot.y);

        if (half == _court.TopHitPoints) {
            _court.TopLeftServePoint = leftServe;
            _court.TopLeftHitPoint = leftReturn;
        }
    }
}

void Builder::AddPaintedAreas() {
    _court.FullCourtArea = Box("FullCourtArea", {-Sideline, -Baseline}, {Sideline, Baseline});
    _court.BottomArea = Box("BottomArea", {-Sideline, -Baseline}, {Sideline, 0});
    _court.TopArea = Box("TopArea", {-Sideline, 0}, {Sideline, Baseline});
    _court.BottomLeftArea = Box("BottomLeftArea", {-Sideline, -ServiceLine}, {0, 0});
    _court.BottomRightArea = Box("BottomRightArea", {0, -ServiceLine}, {Sideline, 0});
    _court.TopLeftArea = Box("TopLeftArea", {-Sideline, 0}, {0, ServiceLine});
    _court.TopRightArea = Box("TopRightArea", {0, 0}, {Sideline, ServiceLine});
    _court.BottomMiddleArea = Box("BottomMiddleArea", {-Sideline, -Baseline}, {Sideline, -ServiceLine});
    _court.TopMiddleArea = Box("TopMiddleArea", {-Sideline, ServiceLine}, {Sideline, Baseline});
    _court.TopMiddleLeftArea = Box("TopMiddleLeftArea", {-Sideline, ServiceLine}, {0, Baseline});
    _court.TopMiddleRightArea = Box("TopMiddleRightArea", {0, ServiceLine}, {Sideline, Baseline});
    _court.ModifiableArea = Box("ModifiableArea", {-Sideline, ServiceLine}, {Sideline, Baseline});
}

void Builder::AddServeAreas() {
    constexpr float Near = Baseline - 2;
    constexpr float Far = Baseline + 2;
    constexpr float Wide = Sideline + 1.4f;

    _court.BottomLeftServeArea = Box("BottomLeftServeArea", {-Sideline, -Far}, {0, -Baseline});
    _court.BottomRightServeArea = Box("BottomRightServeArea", {0, -Far}, {Sideline, -Baseline});
    _court.TopLeftServeArea = Box("TopLeftServeArea", {-Sideline, Baseline}, {0, Far});
    _court.TopRightServeArea = Box("TopRightServeArea", {0, Baseline}, {Sideline, Far});

    _court.BottomLeftServeMoveArea = Box("BottomLeftServeMoveArea", {-Wide, -Far}, {0, -Near});
    _court.BottomRightServeMoveArea = Box("BottomRightServeMoveArea", {0, -Far}, {Wide, -Near});
    _court.TopLeftServeMoveArea = Box("TopLeftServeMoveArea", {-Wide, Near}, {0, Far});
    _court.TopRightServeMoveArea = Box("TopRightServeMoveArea", {0, Near}, {Wide, Far});
}

void Builder::AddStickLimits() {
    constexpr glm::vec2 Farthest{7, 15};
    constexpr glm::vec2 EndOfRun{5.5f, 13.5f};
    constexpr float CloseToNet = 2;
    constexpr float AnchorBuffer = 0.4f;

    _court.FullJoystickMovementArea =
        Box("FullJoystickMovementArea", {-Farthest.x, -Farthest.y}, {Farthest.x, -NetBuffer - 0.1f});
    _court.LeftJoystickMovementArea = Box("LeftJoystickMovementArea", {-EndOfRun.x, -EndOfRun.y}, {0, -CloseToNet});
    _court.RightJoystickMovementArea = Box("RightJoystickMovementArea", {0, -EndOfRun.y}, {EndOfRun.x, -CloseToNet});

    const auto across = [&](std::string name, float z) {
        return &Line::Create(_root, std::move(name), {-Farthest.x, z}, {Farthest.x, z}, AnchorBuffer);
    };
    _court.BaselineAnchorLine = across("BaselineAnchorLine", -Baseline - 0.6f);
    _court.MiddleLowerAnchorLine = across("MiddleLowerAnchorLine", -(Baseline + ServiceLine) / 2);
    _court.MiddleUpperAnchorLine = across("MiddleUpperAnchorLine", -ServiceLine);
    _court.OptimalNetAnchorLinre = across("OptimalNetAnchorLinre", -NetPosition);
    _court.CloseNetAnchorLine = across("CloseNetAnchorLine", -CloseToNet);
    _court.VerticalAnchorLine =
        &Line::Create(_root, "VerticalAnchorLine", {0, -Farthest.y}, {0, -NetBuffer}, AnchorBuffer);
}

void Builder::AddLinePoints() {
    const auto across = [this](const std::string& name, float z) {
        return std::vector{Point(name, -Sideline, z), Point(name, 0, z), Point(name, Sideline, z)};
    };
    const auto along = [this](const std::string& name, float x) {
        return std::vector{Point(name, x, -Baseline), Point(name, x, 0), Point(name, x, Baseline)};
    };
    _court.BottomBaselinePoints = across("BottomBaseline", -Baseline);
    _court.TopBaselinePoints = across("TopBaseline", Baseline);
    _court.BottomServeLinePoints = across("BottomServeLine", -ServiceLine);
    _court.TopServeLinePOints = across("TopServeLine", ServiceLine);
    _court.LeftSidelinePoints = along("LeftSideline", -Sideline);
    _court.RightSidelinePoints = along("RightSideline", Sideline);
}

void Builder::AddClubPlaces(const CourtSurroundings& surroundings) {
    constexpr float Practice = -Baseline - 0.4f;
    // He faces his pupil, from beyond the reach of a backhand.
    constexpr CourtSurroundings::Place CoachPlace{{-1.9f, 0, Practice}, 105};

    _court.WarmUpPoint_Bottom = Point("WarmUpPoint_Bottom", 0, -Shot.y);
    _court.ServeTrainingPoint_Bottom_Left = Place("ServeTrainingPoint_Bottom_Left", CoachPlace);
    _court.ServeTrainingPoint_Bottom_Middle = Point("ServeTrainingPoint_Bottom_Middle", 0.4f, Practice);
    _court.ServeTrainingPoint_Bottom_Right = Point("ServeTrainingPoint_Bottom_Right", 2, Practice);
    _court.ServeSimulationTrainingPoint_Bottom_Right =
        Point("ServeSimulationTrainingPoint_Bottom_Right", 1.2f, Practice);

    _court.BottomSideBanchPoint = Place("BottomSideBanchPoint", surroundings.BottomSideBanchPoint);
    _court.BottomSideBenchPoint_Standing =
        Place("BottomSideBenchPoint_Standing", surroundings.BottomSideBenchPoint_Standing);
    _court.TopSideBanchPoint = Place("TopSideBanchPoint", surroundings.TopSideBanchPoint);
    _court.TopSideBenchPoint_Standing = Place("TopSideBenchPoint_Standing", surroundings.TopSideBenchPoint_Standing);
    _court.LeagueBoardPoint_Left = Place("LeagueBoardPoint_Left", surroundings.LeagueBoardPoint_Left);
    _court.LeagueBoardPoint_Right = Place("LeagueBoardPoint_Right", surroundings.LeagueBoardPoint_Right);
    _court.LeagueBoardPoint_LoockAtTheBoard =
        Place("LeagueBoardPoint_LookAtTheBoard", surroundings.LeagueBoardPoint_LookAtTheBoard);
    _court.ClubMemberPoint_1 = Place("ClubMemberPoint_1", surroundings.ClubMemberPoint_1);
    _court.ClubMemberPoint_2 = Place("ClubMemberPoint_2", surroundings.ClubMemberPoint_2);
    _court.ClubMemberPoint_3 = Place("ClubMemberPoint_3", surroundings.ClubMemberPoint_3);
    _court.ClubMemberPoint_4 = Place("ClubMemberPoint_4", surroundings.ClubMemberPoint_4);
}

}  // namespace

CourtAreas& BuildCourt(engine::SceneObject& parent, const CourtSurroundings& surroundings) {
    engine::SceneObject& root = parent.CreateChild("Court");
    return root.Add<CourtAreas>([&](CourtAreas& court) {
        const glm::vec2 size = surroundings.ColliderSize;
        court.CourtCollider = engine::Bounds::Around({}, {size.x, 0, size.y});
        court.CourtInput = &Court::Build(root, court.CourtCollider);
        court.NetBufferArea =
            &Area::CreateBox(root, "NetBufferArea", {-size.x / 2, -NetBuffer}, {size.x / 2, NetBuffer});
        court.AreaHighlightController = &root.CreateChild("AreaHighlight").Add<CourtAreaHighlightController>();

        Builder builder(root, court);
        builder.AddStandingPoints();
        builder.AddTargets();
        builder.AddHitPoints();
        builder.AddPaintedAreas();
        builder.AddServeAreas();
        builder.AddStickLimits();
        builder.AddLinePoints();
        builder.AddClubPlaces(surroundings);
    });
}
