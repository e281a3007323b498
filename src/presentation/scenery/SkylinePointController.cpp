#include "presentation/scenery/SkylinePointController.h"

void SkylinePointController::Change(CameraTypes cameraType) const {
    for (const SkylineInfoNode& node : Skylines) {
        for (const auto& skyline : node.skylines) skyline->SetActive(node.cameraType == cameraType);
    }
}
