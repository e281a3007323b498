/*
 * Gives one camera its own ambient light by setting three colours just before it renders and
 * clearing them straight after.
 */
#include "presentation/camera/effects/CameraRenderSettings.h"

#include "engine/render/Camera.h"
#include "engine/scene/SceneObject.h"

namespace Rendering {
namespace {

// Raises each channel to the power 2.2, so 0.5 becomes about 0.22; alpha is dropped.
glm::vec3 LinearLight(engine::Color color) {
    constexpr float displayGamma = 2.2f;
    return glm::pow(glm::vec3(color.Rgba()), glm::vec3(displayGamma));
}

}  // namespace

void CameraRenderSettings::OnEnable() {
    const engine::Ref<engine::Camera> own = Object().Get<engine::Camera>();
    WhileEnabled += own->BeforeRender_E.Connect([this](engine::Camera& camera) {
        camera.Ambient = {LinearLight(SkyColor), LinearLight(EquatorColor), LinearLight(GroundColor)};
    });
    WhileEnabled += own->AfterRender_E.Connect([](engine::Camera& camera) { camera.Ambient.reset(); });
}

}  // namespace Rendering
