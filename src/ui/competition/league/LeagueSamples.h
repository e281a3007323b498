#pragma once

#include "data/competition/JsonLeague.h"

/// The career that the samples of the competitions' windows show, without a server.
namespace UI::League::Samples {

/// With the player four matches into it.
JsonLeague Season();

/// Makes the season's first player the one who plays. Everything that the windows would ask the server for is in the
/// caches.
void LogIn(const JsonLeague& league);

}  // namespace UI::League::Samples
