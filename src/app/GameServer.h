#pragma once

#include <string>

class CommandLine;

/// Where the server's file is: in `--server-data FOLDER`, else in the data folder.
std::string ServerFolder(const CommandLine& commandLine);

enum class StartsWorkers { No, WhenNeeded };

/// Gives the game its server: the one of `--server URL`, else a box in this process.
/// Call it once the engine runs and before the first request; the box opens its file at that request.
void OpenGameServer(const CommandLine& commandLine, StartsWorkers workers);
