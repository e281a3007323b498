#pragma once

#include <string>

class CommandLine;

/// The folder with the server's file: `--server-data FOLDER`, or else the data folder.
std::string ServerFolder(const CommandLine& commandLine);

enum class StartsWorkers { No, WhenNeeded };

/// Connects the game with its server: the one given by `--server URL`, or else a server in this process. To be called
/// when the engine is running, before the first request; the server opens its file at that request.
void OpenGameServer(const CommandLine& commandLine, StartsWorkers workers);
