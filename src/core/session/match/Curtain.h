#pragma once

#include "engine/scene/Routine.h"

namespace Session {

/// Fades the picture to black and then shows the loading screen. Whoever has finished loading hides that screen.
engine::Routine FadeToLoadingScreen();

}  // namespace Session
