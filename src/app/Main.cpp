#include <unistd.h>

#include <iostream>

#include "app/CommandLine.h"
#include "app/Commands.h"
#include "app/DeveloperScenes.h"
#include "app/GameStart.h"
#include "app/WindowedGame.h"
#include "core/diagnostics/Log.h"
#include "engine/platform/App.h"
#include "engine/storage/Files.h"

namespace {

void OpenDataFolder(const CommandLine& commandLine) {
    engine::Files::SetRoot(commandLine.Text("--data"));
    engine::Log::OpenFile(engine::Files::SavesPath("/Logs/chalkline.log"));
    Log::Init();
    Log::WriteFormat("Chalkline {0}, build {1}", engine::App::Version(), engine::App::BuildId());
}

int Run(const CommandLine& commandLine) {
    if (commandLine.Has("--help")) {
        std::cout << Command::ProgramHelp();
        return 0;
    }

    commandLine.RefuseWhatIsNotIn(Command::ProgramHelp());
    engine::App::SetArguments(commandLine.Arguments());
    OpenDataFolder(commandLine);
    if (const Command* command = Command::Chosen(commandLine)) return command->Run(commandLine);

    if (commandLine.Has("--scene"))
        DeveloperScene::Named(commandLine.Text("--scene"));  // an unknown name is refused before a window opens
    WindowedGame game(commandLine, engine::Window::Mode::Visible);
    StartGame(commandLine);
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
    } catch (const engine::Exception& error) {
        // For example, there is no display, or a file cannot be written. The message is for the user, the stack for the
        // log.
        std::cerr << error.what() << '\n';
        // A start from the desktop's menu has no arguments, and nobody sees what the program prints then.
        if (argc == 1 && !isatty(STDERR_FILENO)) engine::Window::ShowFailure(error.what());
        engine::Log::Write(engine::LogLevel::Information, std::string("The program ends: ") + error.what(),
                           error.Stack().Text());
        return 1;
    } catch (...) {
        engine::LogCurrentException();
        return 1;
    }
}
