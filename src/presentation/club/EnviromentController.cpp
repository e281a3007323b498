#include "presentation/club/EnviromentController.h"

#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "engine/scene/Scene.h"
#include "match/referee/Judge.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/ClubController.h"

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

SurfaceType EnviromentController::CurrentSurfaceType() const {
    const bool isFreePractice = Grid::JDG && Grid::JDG->CurrentAndLastMatchType() == MatchTypes::Free;
    if (_club && (_currentClubType == ClubTypes::Empty || isFreePractice)) return _club->CourtSurfaceType;
    return GameConfig::GetSurfaceType(_currentClubType);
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
