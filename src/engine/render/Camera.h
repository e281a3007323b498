#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/math/Bounds.h"
#include "engine/render/Daylight.h"
#include "engine/scene/Component.h"

namespace engine {

class Material;
class RenderTarget;

/// Values of SceneObject::Layer.
namespace layer {
inline constexpr int Normal = 0;
inline constexpr int Hidden = 5;  // no game camera draws it
inline constexpr int Marked = 7;  // seen by the mask pass only
inline constexpr int TrophyStage = 8;
inline constexpr int ClickBodies = 9;

constexpr std::uint32_t Mask(int layer) {
    return 1u << layer;
}
}  // namespace layer

/// Sky draws the scene's sky over the background colour; Color leaves the sky out.
enum class ClearMode { Color, Sky };

struct CameraSettings {
    float Depth = 0;         // cameras draw from the lowest to the highest
    float FieldOfView = 60;  // vertical, in degrees
    float Near = 0.3f;
    float Far = 600;
    std::uint32_t LayerMask = ~(layer::Mask(layer::Hidden) | layer::Mask(layer::Marked) |
                                layer::Mask(layer::TrophyStage) | layer::Mask(layer::ClickBodies));
    ClearMode Clear = ClearMode::Sky;
    Color Background = Color::Hex(0x9CCBF0);
    std::shared_ptr<RenderTarget> Target;  // none is the screen
    std::optional<AmbientLight> Ambient;   // in place of the scene's
};

/// Looks along its object's +z, from the shown pose, and draws in every frame while it is enabled. The conversions
/// need no graphics device: the viewport runs from 0 to 1 and the screen in pixels, both from the lower left.
class Camera : public Component, public CameraSettings {
public:
    /// Raised before and after this camera draws its picture. During AfterRender_E the device still draws into the
    /// camera's target.
    Event<Camera&> BeforeRender_E, AfterRender_E;

    /// The enabled camera of the lowest depth that draws on the screen; none between locations.
    static Camera* Main();

    /// All enabled cameras, in the order of drawing.
    static std::vector<Camera*> All();

    /// Takes over the settings and the pose of another camera.
    void CopyFrom(const Camera& other);

    glm::ivec2 PixelSize() const;
    float Aspect() const;

    glm::mat4 ViewMatrix() const;
    glm::mat4 ProjectionMatrix() const;
    glm::mat4 ViewProjectionMatrix() const { return ProjectionMatrix() * ViewMatrix(); }

    /// z is the distance along the view axis; 0 or less is behind the camera.
    glm::vec3 WorldToViewport(glm::vec3 point) const;
    glm::vec3 WorldToScreen(glm::vec3 point) const;
    glm::vec2 ScreenToViewport(glm::vec2 pixel) const { return pixel / glm::vec2(PixelSize()); }

    /// The ray through a pixel. It starts at the near plane, and its direction has the length 1.
    Ray ScreenPointToRay(glm::vec2 pixel) const;

    /// Draws now, also while disabled; with `replacement`, everything in that one material.
    void Render(const Material* replacement = nullptr);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    /// Half of what is seen across and up, at a distance of 1.
    glm::vec2 HalfView() const;
};

}  // namespace engine
