#pragma once

#include <functional>
#include <map>
#include <string>

class CommandLine;

/// Something that the program does instead of opening the game, chosen by an option. A command registers itself from
/// its file in src/app/commands:
///
/// const Command careerCommand{"--career", "prints the career as a table", Run};
class Command {
public:
    /// Runs the command, and returns the program's exit code. It must create an engine itself if it needs one.
    using Action = std::function<int(const CommandLine&)>;

    /// `usage` begins with the option: "--matches N".
    Command(std::string usage, std::string help, Action run);

    /// All commands, by their usage.
    static const std::map<std::string, const Command*>& All();

    /// The command whose option comes first on the command line, or none.
    static const Command* Chosen(const CommandLine& commandLine);

    /// The text for --help. Options that it does not mention are refused.
    static std::string ProgramHelp();

    const std::string Help;
    const Action Run;
};
