#pragma once

#include <optional>

#include "core/types/CameraTypes.h"
#include "engine/scene/Component.h"

class CameraController;

/// A place for the main camera: the pose of its object, and the lens that goes with it.
class CameraPointController : public engine::Component {
public:
    CameraTypes CameraType = CameraTypes::DefaultCourtUpCamera;
    /// The vertical field of view in degrees; none leaves the camera's as it is.
    std::optional<float> FieldOfView;
    /// How far from the camera shadows are drawn, in metres.
    float ShadowDistance = 90;
    /// From here on the camera follows the player.
    bool IsActionCamera = false;

    /// The camera jumps here. Views along the court keep to the axis of the court that is in use.
    void ApplyToCamera(CameraController& cameras) const;
};
