#pragma once

/// Loads the scene "Start", which carries the game's controllers for the whole run, and fills Grid from it.
void LoadStartScene();
