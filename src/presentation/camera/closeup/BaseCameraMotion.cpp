#include "presentation/camera/closeup/BaseCameraMotion.h"

#include "core/session/Grid.h"
#include "presentation/camera/ActionCameraBehaviour.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"

namespace {
constexpr float LongLensDistance = 15;
}

void BaseCameraMotion::TrySetSpecificCamera() const {
    CameraController& cameras = *Grid::ENV->CameraController;
    if (_cameraType != CameraTypes::None) cameras.SetCamera(_cameraType, CameraUsingType::None);
    cameras.ActionCameraBehaviour().SetEnabled(false);
}

glm::vec3 BaseCameraMotion::GetFieldOfViewOffsetForCamera(glm::quat targetRotation) {
    const bool isLongLens = Grid::ENV->CameraController->CurrentCameraType() == CameraTypes::BroadcastCamera;
    return isLongLens ? targetRotation * engine::Direction::Back * LongLensDistance : glm::vec3(0);
}
