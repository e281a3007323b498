#pragma once

#include <optional>

#include "core/types/CameraTypes.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

/// A place for the main camera: the pose of its object, and the lens that goes with it.
class CameraPointController : public engine::Component {
public:
    CameraTypes CameraType = CameraTypes::DefaultCourtUpCamera;
    /// Vertical, in degrees; none leaves the camera's as it is.
    std::optional<float> FieldOfView;
    /// Metres from the camera.
    float ShadowDistance = 90;

    /// The camera jumps here. Views along the court keep to the axis of the court that is in use.
    void ApplyToCamera(engine::Camera& camera) const;
};
