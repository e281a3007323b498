#include "app/DeveloperScenes.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/platform/Window.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scene.h"

namespace {

/// Goes through the display's resolutions, in a window or on the full screen, which F11 switches.
class ResolutionSwitch : public engine::Component {
    void OnFrame() override {
        const int step = engine::Input::KeyDown(engine::Key::Up) - engine::Input::KeyDown(engine::Key::Down);
        engine::Window* window = engine::Window::Current();
        if (step == 0 || !window) return;

        const std::vector<engine::Resolution> resolutions = window->Resolutions();
        if (resolutions.empty()) return;

        _index = std::clamp(_index + step, 0, static_cast<int>(resolutions.size()) - 1);
        const glm::ivec2 size = resolutions[_index].Size;
        engine::Log::Info(engine::Format("Resolution {0} x {1}", size.x, size.y));
        window->SetResolution(size, window->IsFullScreen());
    }

    int _index = -1;
};

void OpenResolutions(const CommandLine& commandLine) {
    DeveloperScene::Named("court").Open(commandLine);
    engine::Scenes::Active().Create("ResolutionSwitch").Add<ResolutionSwitch>();
}

const DeveloperScene resolutionsScene{
    "resolutions", "the scene court in each resolution of the display (keys: up, down; F11: full screen)",
    OpenResolutions};

}  // namespace
