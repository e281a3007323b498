#pragma once

/// All that a developer account has beyond a player's: the panels of the overlay, which stays hidden until F1, and the
/// menus and views of Grid::UI. Nothing of it exists for anybody else.
namespace DeveloperTools {

/// At every login: opens the tools for a developer.
void FollowAccount();
/// For a game that is unloaded.
void Close();

/// For anybody who starts the program with --overlay: the engine's panels and the log.
void OpenOverlay();

}  // namespace DeveloperTools
