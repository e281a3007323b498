#include "devtools/camera/CameraControllerUI.h"

#include "core/session/Grid.h"
#include "engine/ui/files/LayoutClass.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"

namespace {
const engine::LayoutClass<CameraControllerUI> cameraControllerUIClass{"CameraControllerUI"};
}

void CameraControllerUI::OnStart() {
    const CameraTypes type = Grid::ENV->CameraController->CurrentCameraType();
    _clubCamera->Set(type == CameraTypes::ClubCamera);
    _longCamera->Set(type == CameraTypes::LongCourtUpCamera);
    _topDownCamera->Set(type == CameraTypes::TopDownCamera);
    _shotCamera->Set(!_clubCamera->IsOn() && !_longCamera->IsOn() && !_topDownCamera->IsOn());
}
