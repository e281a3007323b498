#include <iostream>

#include "app/CommandLine.h"
#include "app/Commands.h"
#include "app/DeveloperScenes.h"
#include "app/WindowedGame.h"
#include "core/diagnostics/Log.h"
#include "engine/base/Format.h"
#include "engine/platform/App.h"
#include "engine/storage/Files.h"

namespace {

constexpr const char* DefaultScene = "match";

void PrintHelp() {
    const auto line = [](std::string_view left, std::string_view right) {
        std::cout << engine::Format("  {0,-20}{1}\n", left, right);
    };
    std::cout << "Chalkline. Without arguments it opens the game.\n\n";
    line("--scene NAME", "opens a developer scene (--size WxH, --quality N)");
    line("--overlay", "shows the developer panels; F1 hides them");
    line("--data FOLDER", "keeps settings, saves and the log there");
    for (const auto& [usage, command] : Command::All()) line(usage, command->Help);

    std::cout << "\nScenes:\n";
    for (const auto& [name, scene] : DeveloperScene::All()) line(name, scene->Help);
}

void OpenDataFolder(const CommandLine& commandLine) {
    engine::Files::SetRoot(commandLine.Text("--data"));
    engine::Log::OpenFile(engine::Files::SavesPath("/Logs/chalkline.log"));
    Log::Init();
    Log::WriteFormat("Chalkline {0}, build {1}", engine::App::Version(), engine::App::BuildId());
}

int Run(const CommandLine& commandLine) {
    if (commandLine.Has("--help")) {
        PrintHelp();
        return 0;
    }

    engine::App::SetArguments(commandLine.Arguments());
    OpenDataFolder(commandLine);
    if (const Command* command = Command::Chosen(commandLine)) return command->Run(commandLine);

    const DeveloperScene& scene = DeveloperScene::Named(commandLine.Text("--scene", DefaultScene));
    WindowedGame game(commandLine, engine::Window::Mode::Visible);
    scene.Open(commandLine);
    game.Run();
    return 0;
}

}  // namespace

int main(int argc, char** argv) {
    try {
        return Run(CommandLine({argv + 1, argv + argc}));
    } catch (const UsageError& error) {
        std::cerr << error.what() << " --help lists what there is.\n";
        return 2;
    } catch (...) {
        engine::LogCurrentException();
        return 1;
    }
}
