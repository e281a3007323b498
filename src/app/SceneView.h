#pragma once

class CommandLine;

/// What the developer scenes that play matches begin with: the exhibition's court, in the view that the player has
/// chosen last, and the interface. `--camera TYPE` chooses another view, as the camera button would; `--close-up TYPE`
/// plays that one at every chance.
void OpenMatchView(const CommandLine& commandLine);
