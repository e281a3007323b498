#pragma once

class CommandLine;

/// For the developer scenes that show a match, once the club is shown: takes the view that the player has chosen last.
/// `--camera TYPE` chooses another, as the camera button would; `--close-up TYPE` plays that one at every chance.
void ChooseMatchView(const CommandLine& commandLine);
