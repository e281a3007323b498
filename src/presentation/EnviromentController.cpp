#include "presentation/EnviromentController.h"

#include "engine/Scene.h"
#include "presentation/ClubController.h"

CourtAreas& EnviromentController::CourtAreas() const {
    if (!_club->CourtAreas) throw engine::DeadReference();
    return *_club->CourtAreas;
}

void EnviromentController::BuildClubNow(ClubTypes club) {
    if (_club) engine::Destroy(_club->Object());
    _currentClubType = club;
    ClubController::Build(engine::Scenes::Active(), club);
    FindClubObjects();
}

void EnviromentController::FindClubObjects() {
    const engine::SceneObject* object = engine::Scenes::FindByTag(ClubController::ObjectTag);
    _club = object ? object->Get<ClubController>() : nullptr;
}
