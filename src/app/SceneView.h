#pragma once

class CommandLine;

/// The beginning of the developer scenes that play matches: creates the exhibition's court and the interface, in the
/// view that the player has chosen last. `--camera TYPE` chooses another view, as the camera button would; `--close-up
/// TYPE` plays that close-up whenever it is possible.
void OpenMatchView(const CommandLine& commandLine);
