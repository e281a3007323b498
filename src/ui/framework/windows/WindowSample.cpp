#include "ui/framework/windows/WindowSample.h"

#include "ui/framework/windows/UIManager.h"

namespace UI {
namespace {

std::map<std::string, WindowSample::Shower>& Samples() {
    static std::map<std::string, WindowSample::Shower> samples;
    return samples;
}

}  // namespace

WindowSample::WindowSample(std::string name, Shower show) {
    if (!Samples().emplace(name, std::move(show)).second)
        throw engine::Exception("Two samples are called " + name + ".");
}

std::map<std::string, WindowSample::Shower> WindowSample::All() {
    std::map<std::string, Shower> all = Samples();
    const WindowIndex index = WindowIndex::Load();
    for (const WindowIndex::Entry& window : index.Windows) {
        all.try_emplace(window.Name, [name = window.Name] { UIManager::OpenWindow(name, /*closeOthers*/ false); });
    }
    for (const WindowIndex::Entry& screen : index.Screens) {
        all.try_emplace(screen.Name, [name = screen.Name] { UIManager::ShowScreen(name); });
    }
    return all;
}

}  // namespace UI
