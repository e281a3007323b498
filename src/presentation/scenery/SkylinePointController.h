#pragma once

#include <vector>

#include "core/types/CameraTypes.h"
#include "engine/scene/SceneObject.h"

/// Shows the parts of a skyline that suit the view: what is seen from low in the club may be taller than what a match
/// camera needs.
class SkylinePointController : public engine::Component {
public:
    struct SkylineInfoNode {
        CameraTypes cameraType;
        std::vector<engine::Ref<engine::SceneObject>> skylines;
    };

    std::vector<SkylineInfoNode> Skylines;

    /// The CameraController calls it at every switch.
    void Change(CameraTypes cameraType) const;
};
