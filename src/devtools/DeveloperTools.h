#pragma once

/// What a developer account has in addition to a player's: the panels of the overlay, which stays hidden until F1 is
/// pressed, and the menus and views of Grid::UI. For other accounts none of it is created.
namespace DeveloperTools {

/// Called at every login: opens the tools if the account is a developer's.
void FollowAccount();
/// Closes the tools before the game is unloaded.
void Close();

/// Opens the engine's panels and the log, for anybody who starts the program with --overlay.
void OpenOverlay();

}  // namespace DeveloperTools
