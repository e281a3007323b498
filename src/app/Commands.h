#pragma once

#include <functional>
#include <map>
#include <string>

class CommandLine;

/// Something that the program does instead of opening the game, chosen by an option. Each enters itself from its
/// file in src/app/commands:
///
///     const Command careerCommand{"--career", "prints the career as a table", Run};
class Command {
public:
    /// Makes its own engine if it needs one, and returns the program's exit code.
    using Action = std::function<int(const CommandLine&)>;

    /// `usage` begins with the option: "--matches N".
    Command(std::string usage, std::string help, Action run);

    /// By their usage.
    static const std::map<std::string, const Command*>& All();

    /// The one whose option comes first on the command line, or none.
    static const Command* Chosen(const CommandLine& commandLine);

    /// What --help prints. An option that it does not name is refused.
    static std::string ProgramHelp();

    const std::string Help;
    const Action Run;
};
