#pragma once

#include "engine/render/Daylight.h"

namespace engine {

/// Beside a camera: while it is enabled, that camera's picture has this sun, ambient light and fog instead of the
/// location's. With a layer and a target of the camera's own it makes a stage, which looks the same in every club.
class CameraLight : public Component {
public:
    Lighting Light;
};

}  // namespace engine
