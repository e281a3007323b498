#include "presentation/ClubController.h"

#include <algorithm>

#include "data/catalogue/GameConfig.h"
#include "engine/Scene.h"
#include "match/physics/court/CourtAreas.h"
#include "match/physics/court/CourtBuilder.h"
#include "match/physics/court/CourtSurroundings.h"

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
