#pragma once

#include "engine/scene/Routine.h"

/// Starts the game as a player sees it: the loading screen, the check of the device, and then a session that logs in
/// and loads the club. Server 0 must be reachable.
void StartSession();

/// Loads the scene "Start", whose controllers stay until the game ends, and sets up Grid with them.
engine::Routine LoadStartSceneAsync();

/// Does the same before it returns, with a session in which nobody logs in. For developer scenes, tools and tests.
void LoadStartScene();
