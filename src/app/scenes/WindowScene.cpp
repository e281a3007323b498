#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"
#include "core/session/StartScene.h"
#include "engine/ui/files/Template.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowSample.h"

namespace {

void OpenWindowSample(const CommandLine& commandLine) {
    const auto samples = UI::WindowSample::All();
    const auto sample = samples.find(commandLine.Text("--name", "MessageBox"));
    if (sample == samples.end()) {
        std::string names;
        for (const auto& [name, show] : samples) names += " " + name;
        throw UsageError("--name takes one of:" + names);
    }

    LoadStartScene();
    UIManager::LoadSceneNow();
    if (!commandLine.Has("--no-backdrop")) engine::Template::Load("Samples/Backdrop").Instantiate();
    sample->second();
}

const DeveloperScene windowScene{"window", "one window or screen with its sample data (--name NAME, --no-backdrop)",
                                 OpenWindowSample};

}  // namespace
