#pragma once

class CommandLine;

/// Opens what the command line asks for, the game or a developer scene, in a running engine. The window and the
/// scripted player both begin here.
void StartGame(const CommandLine& commandLine);
