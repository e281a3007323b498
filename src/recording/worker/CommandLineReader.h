#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

/// The server worker's options, which stand in one argument of the program: `-CustomArgs:Mode=Replay;Label=north`.
/// What is missing or malformed is logged and counts as absent. No line of the log shows the password.
namespace CommandLineReader {

inline constexpr std::string_view CUSTOM_ARGS_PREFIX = "-CustomArgs:";
inline constexpr char CUSTOM_ARGS_SEPARATOR = ';';

/// All arguments with blanks between them, as the log may show them.
std::string GetCommandLine();

/// Names and values are taken as they stand. Of two values for one name the last counts.
std::map<std::string, std::string> GetCustomArguments();

/// The value of that name; empty, with a warning in the log, if there is none.
std::string GetCustomArgument(const std::string& name);
std::optional<std::string> TryGetCustomArgument(const std::string& name);

}  // namespace CommandLineReader
