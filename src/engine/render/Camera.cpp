#include "engine/render/Camera.h"

#include <algorithm>
#include <glm/ext/matrix_clip_space.hpp>

#include "engine/platform/Screen.h"
#include "engine/render/Picture.h"
#include "engine/render/RenderTarget.h"
#include "engine/scene/Engine.h"

namespace engine {
namespace {

struct EnabledCameras {
    std::vector<Camera*> List;
};

}  // namespace

Camera* Camera::Main() {
    Camera* main = nullptr;
    for (Camera* camera : Engine::Service<EnabledCameras>().List) {
        if (!camera->Target && (!main || camera->Depth < main->Depth)) main = camera;
    }
    return main;
}

std::vector<Camera*> Camera::All() {
    std::vector<Camera*> cameras = Engine::Service<EnabledCameras>().List;
    std::ranges::stable_sort(cameras, {}, &Camera::Depth);
    return cameras;
}

void Camera::CopyFrom(const Camera& other) {
    static_cast<CameraSettings&>(*this) = other;
    Transform().SetPosition(other.Transform().ShownPosition());
    Transform().SetRotation(other.Transform().ShownRotation());
}

glm::ivec2 Camera::PixelSize() const {
    return glm::max(Target ? Target->Size() : Screen::Size(), 1);
}

float Camera::Aspect() const {
    const glm::vec2 size = PixelSize();
    return size.x / size.y;
}

glm::mat4 Camera::ViewMatrix() const {
    const Placement shown = Transform().Shown();
    return glm::inverse(Placement{shown.Position, shown.Rotation}.Matrix());
}

glm::mat4 Camera::ProjectionMatrix() const {
    return glm::perspectiveLH_NO(FieldOfView * Deg2Rad, Aspect(), Near, Far);
}

glm::vec3 Camera::WorldToViewport(glm::vec3 point) const {
    const glm::vec3 seen = ViewMatrix() * glm::vec4(point, 1);
    if (seen.z == 0) return {};
    return {glm::vec2(seen) / (HalfView() * seen.z) / 2.0f + 0.5f, seen.z};
}

glm::vec3 Camera::WorldToScreen(glm::vec3 point) const {
    return WorldToViewport(point) * glm::vec3(PixelSize(), 1);
}

Ray Camera::ScreenPointToRay(glm::vec2 pixel) const {
    const Placement shown = Transform().Shown();
    const glm::vec3 way = shown.Rotation * glm::vec3((ScreenToViewport(pixel) * 2.0f - 1.0f) * HalfView(), 1);
    return {shown.Position + way * Near, Normalize(way)};
}

void Camera::Render(const Material* replacement) {
    Engine::Service<Picture>().Render(*this, replacement);
}

void Camera::OnEnable() {
    Engine::Service<EnabledCameras>().List.push_back(this);
}

void Camera::OnDisable() {
    std::erase(Engine::Service<EnabledCameras>().List, this);
}

glm::vec2 Camera::HalfView() const {
    return glm::vec2(Aspect(), 1) * std::tan(FieldOfView * Deg2Rad / 2);
}

}  // namespace engine
