#pragma once

class CommandLine;

/// Opens in a running engine what the command line asks for: the game, or a developer scene. The window and the
/// scripted player both begin here.
void StartGame(const CommandLine& commandLine);
