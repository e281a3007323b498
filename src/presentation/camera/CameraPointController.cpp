#include "presentation/camera/CameraPointController.h"

#include "core/session/Grid.h"
#include "core/util/ExtentionMethods.h"
#include "engine/render/Quality.h"
#include "match/physics/court/CourtAreas.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"

void CameraPointController::ApplyToCamera(CameraController& cameras) const {
    glm::vec3 position = Transform().Position();
    if (ExtentionMethods::IsCourtCameraPoint(CameraType)) {
        position.x = Grid::ENV->CourtAreas().CourtCenterPoint->Position().x;
    }

    cameras.SetCameraParams(/*target*/ nullptr, position, Transform().Rotation(), /*duration*/ 0);
    if (FieldOfView) cameras.SetCameraFieldView(*FieldOfView);
    if (!cameras.KeepShadowDistance) engine::Quality::Current().Shadows.Distance = ShadowDistance;
}
