#pragma once

namespace Tutorial {

/// Opens the main menu and points at its entry for the league, which also leads there. With a gamepad, the bubble names
/// its key. Returns false where there is no such entry.
bool PointToLeagueEntry();

}  // namespace Tutorial
