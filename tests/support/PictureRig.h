#pragma once

#include <functional>

#include "engine/platform/Window.h"
#include "engine/render/Camera.h"
#include "engine/render/Quality.h"
#include "support/TestRig.h"

/// A TestRig that really draws: OpenGL without a display, and the match camera.
class PictureRig : public engine::TestRig {
public:
    explicit PictureRig(engine::QualityLevel level = engine::QualityLevel::Low, glm::ivec2 size = {1280, 720});
    ~PictureRig();

    engine::Camera& Camera() const { return *_camera; }

    /// Runs a frame and gives the screen.
    engine::Bitmap Take();

    /// The pixel of `picture` that shows a point of the world.
    engine::Color32 Seen(const engine::Bitmap& picture, glm::vec3 point) const;

private:
    engine::Window _window;
    engine::Ref<engine::Camera> _camera;
};

/// Behind the near baseline, looking down the court.
engine::Camera& AddMatchCamera(engine::TestRig& rig);

int CountPixels(const engine::Bitmap& picture, const std::function<bool(engine::Color32)>& condition);
