#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Component.h"

namespace Rendering {

/// Gives the camera beside it an ambient light of its own. For a sun of its own there is engine::CameraLight.
class CameraRenderSettings : public engine::Component {
public:
    engine::Color SkyColor = engine::Color::White;
    engine::Color EquatorColor{0.5f, 0.5f, 0.5f, 1};
    engine::Color GroundColor = engine::Color::Black;

protected:
    void OnEnable() override;
};

}  // namespace Rendering
