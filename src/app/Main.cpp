#include <iostream>

#include "app/CommandLine.h"
#include "app/Commands.h"
#include "app/DeveloperScenes.h"
#include "app/WindowedGame.h"
#include "engine/Format.h"

namespace {

constexpr const char* DefaultScene = "court";

void PrintHelp() {
    const auto line = [](std::string_view left, std::string_view right) {
        std::cout << engine::Format("  {0,-20}{1}\n", left, right);
    };
    std::cout << "Chalkline. Without arguments it opens the game.\n\n";
    line("--scene NAME", "opens a developer scene (--size WxH, --quality N)");
    for (const auto& [usage, command] : Command::All()) line(usage, command->Help);

    std::cout << "\nScenes:\n";
    for (const auto& [name, scene] : DeveloperScene::All()) line(name, scene->Help);
}

int Run(const CommandLine& commandLine) {
    if (commandLine.Has("--help")) {
        PrintHelp();
        return 0;
    }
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
