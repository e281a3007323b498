#include "app/Commands.h"

#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"
#include "engine/base/Format.h"

namespace {

std::map<std::string, const Command*>& Commands() {
    static std::map<std::string, const Command*> commands;
    return commands;
}

}  // namespace

Command::Command(std::string usage, std::string help, Action run) : Help(std::move(help)), Run(std::move(run)) {
    Commands().emplace(std::move(usage), this);
}

const std::map<std::string, const Command*>& Command::All() {
    return Commands();
}

const Command* Command::Chosen(const CommandLine& commandLine) {
    for (const std::string& argument : commandLine.Arguments()) {
        for (const auto& [usage, command] : Commands()) {
            if (usage.substr(0, usage.find_first_of(" :")) == argument.substr(0, argument.find(':'))) return command;
        }
    }
    return nullptr;
}

std::string Command::ProgramHelp() {
    std::string help = "Chalkline. Without arguments it opens the game.\n\n";
    const auto line = [&](std::string_view left, std::string_view right) {
        help += engine::Format("  {0,-24}  {1}\n", left, right);
    };
    line("--help", "prints this");
    line("--scene NAME", "opens a developer scene (--size WxH, --quality N)");
    line("--overlay", "shows the developer panels; F1 hides them");
    line("--data FOLDER", "keeps settings, saves and the log there");
    line("--server URL", "plays on another machine's server instead of the game's own");
    line("--server-data FOLDER", "keeps the server's file there");
    line("--robots", "the machine plays for logins that begin with rt");
    for (const auto& [usage, command] : All()) line(usage, command->Help);

    help += "\nScenes:\n";
    for (const auto& [name, scene] : DeveloperScene::All()) line(name, scene->Help);
    return help;
}
