#pragma once

#include "engine/scene/Routine.h"

namespace Session {

/// Fades to black, and puts the loading screen in the black's place. Whoever has finished loading hides it.
engine::Routine FadeToLoadingScreen();

}  // namespace Session
