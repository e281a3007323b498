#include "app/Commands.h"

#include "app/CommandLine.h"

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
            if (usage.substr(0, usage.find(' ')) == argument) return command;
        }
    }
    return nullptr;
}
