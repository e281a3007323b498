#include "presentation/camera/CameraPointController.h"

#include "core/session/Grid.h"
#include "core/util/ExtentionMethods.h"
#include "engine/render/Camera.h"
#include "match/physics/court/CourtAreas.h"
#include "presentation/club/EnviromentController.h"

void CameraPointController::ApplyToCamera(engine::Camera& camera) const {
    glm::vec3 position = Transform().Position();
    if (ExtentionMethods::IsCourtCameraPoint(CameraType)) {
        position.x = Grid::ENV->CourtAreas().CourtCenterPoint->Position().x;
    }

    camera.Transform().SetPosition(position);
    camera.Transform().SetRotation(Transform().Rotation());
    camera.Transform().Snap();
    if (FieldOfView) camera.FieldOfView = *FieldOfView;
}
