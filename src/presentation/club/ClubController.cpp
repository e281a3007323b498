#include "presentation/club/ClubController.h"

#include <algorithm>

#include "data/catalogue/GameConfig.h"
#include "engine/scene/Scene.h"
#include "match/physics/court/CourtAreas.h"
#include "match/physics/court/CourtBuilder.h"
#include "match/physics/court/CourtSurroundings.h"
#include "match/referee/Judge.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/Scenery.h"
#include "presentation/effects/VFXController.h"

ClubController& ClubController::Build(engine::Scene& scene, ClubTypes club) {
    engine::SceneObject& object = scene.Create("Club");
    object.Tag = ObjectTag;
    return object.Add<ClubController>([&](ClubController& controller) {
        controller.CourtAreas = &BuildCourt(object, CourtSurroundings::Of(club));
        controller.Courts = {controller.CourtAreas};
        if (const auto* location = GameConfig::GetClub(club)) controller.CourtSurfaceType = location->Surface_Type;
    });
}

void ClubController::SetActiveCourt(CourtLocation location) {
    const auto court = std::ranges::find(Courts, location, &::CourtAreas::Location);
    CourtAreas = court != Courts.end() ? *court : nullptr;
}

void ClubController::Show(std::string_view sceneryName) {
    if (_scenery) return;

    _scenery = &Scenery::Build(Object().CreateChild("Scenery"), sceneryName);
    Object().CreateChild("Effects").Add<VFXController>();
    CameraController::Build(Object()).SetCamera(CameraTypes::ClubCamera, CameraUsingType::None);
    WhileAlive += Judge::Goal_E.Connect(this, &ClubController::OnGoal);
}

void ClubController::OnGoal(const GoalEventArgs& goal) {
    const bool wasFirstFault = goal.GoalOfPlayer == PlayerCourtSides::None;
    if (!wasFirstFault) _scenery->Cheer();
}
