#include "devtools/camera/CameraRotation.h"

#include "core/session/Grid.h"
#include "match/physics/court/CourtAreas.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"

namespace {

constexpr glm::vec3 SideViewOffset{-14, 3.3f, 0};
constexpr float SideViewYaw = 90, SideViewField = 67;

}  // namespace

void CameraRotation::RememberView() {
    _defaultPlacement = Transform().World();
    _fieldOfView = Grid::ENV->CameraController->CameraFieldView();
}

void CameraRotation::ShiftPosition(bool toSide) {
    if (toSide) RememberView();
    _isPositionShifted = toSide;

    const glm::vec3 side = engine::Flat(Grid::ENV->CourtAreas().Transform().Position()) + SideViewOffset;
    Transform().SetPosition(toSide ? side : _defaultPlacement.Position);
    Transform().SetRotation(toSide ? engine::Euler(0, SideViewYaw, 0) : _defaultPlacement.Rotation);
    Grid::ENV->CameraController->SetCameraFieldView(toSide ? SideViewField : _fieldOfView);
}
