#pragma once

#include "data/profile/Achievement.h"
#include "data/profile/PlayerData.h"

namespace Server {

/// How far the player can have come towards an achievement, by the matches, cups and levels that the server counts
/// itself. None for what only the client sees, such as the kind of a stroke.
std::optional<std::int32_t> CountedProgress(const PlayerData& profile, const Achievements::Achievement& achievement);

}  // namespace Server
