#include "presentation/EnviromentController.h"

#include "engine/Scene.h"
#include "presentation/CameraController.h"
#include "presentation/ClubController.h"

namespace {

template <class T> T* FindTagged() {
    const engine::SceneObject* object = engine::Scenes::FindByTag(T::ObjectTag);
    return object ? object->Get<T>() : nullptr;
}

}  // namespace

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

void EnviromentController::ShowClub() {
    _club->Show(engine::EnumName(_currentClubType));
    FindClubObjects();
}

void EnviromentController::FindClubObjects() {
    _club = FindTagged<ClubController>();
    CameraController = FindTagged<::CameraController>();
}
