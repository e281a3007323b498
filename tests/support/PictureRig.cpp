#include "support/PictureRig.h"

#include "engine/render/Picture.h"
#include "engine/render/device/GlGraphics.h"

using namespace engine;

PictureRig::PictureRig(QualityLevel level, glm::ivec2 size) : _window("Test", size, Window::Mode::Offscreen) {
    Graphics::Install(std::make_unique<GlGraphics>());
    Picture::Start();
    Quality::Current().Force(level);
    _camera = &AddMatchCamera(*this);
}

PictureRig::~PictureRig() {
    Graphics::Install(nullptr);
}

Bitmap PictureRig::Take() {
    Bitmap picture;
    const Connection reader = Engine::At(Phase::Present).Connect([&] { picture = Graphics::Current().ReadPixels(); });
    Frames(1);
    return picture;
}

Color32 PictureRig::Seen(const Bitmap& picture, glm::vec3 point) const {
    const glm::ivec2 pixel = _camera->WorldToScreen(point);
    return picture.Pixel(pixel.x, pixel.y);
}

Camera& AddMatchCamera(TestRig& rig) {
    Camera& camera = rig.Create("Camera").Add<Camera>();
    camera.FieldOfView = 42;
    camera.Transform().SetLocal({{0, 7, -23.8f}, Euler({17, 0, 0})});
    return camera;
}

int CountPixels(const Bitmap& picture, const std::function<bool(Color32)>& condition) {
    int count = 0;
    for (int y = 0; y < picture.Height; ++y) {
        for (int x = 0; x < picture.Width; ++x) count += condition(picture.Pixel(x, y));
    }
    return count;
}
