#pragma once

#include "engine/scene/Routine.h"

/// The game as a player starts it: the loading screen, the check of the device, and then a session that logs in and
/// loads the club. Server 0 must be within reach.
void StartSession();

/// Loads the scene "Start", which carries the game's controllers for the whole run, and fills Grid from it.
engine::Routine LoadStartSceneAsync();

/// The same inside the call, with a session in which nobody logs in: for developer scenes, tools and tests.
void LoadStartScene();
