#pragma once

#include "data/competition/JsonLeague.h"

/// The career that the samples of the competitions' windows show, without a server.
namespace UI::League::Samples {

/// A season in which the player has played four matches.
JsonLeague Season();

/// Makes the first player of that season the one who plays. Whatever the windows would ask the server for is put into
/// the caches.
void LogIn(const JsonLeague& league);

}  // namespace UI::League::Samples
