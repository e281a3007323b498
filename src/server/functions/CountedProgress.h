#pragma once

#include "data/profile/Achievement.h"
#include "data/profile/PlayerData.h"

namespace Server {

/// How far the player can have come towards an achievement, judging by the matches, seasons, cups and levels that the
/// server counts itself. None for an achievement that only the client can count, such as one for a kind of stroke.
std::optional<std::int32_t> CountedProgress(const PlayerData& profile, const Achievements::Achievement& achievement);

}  // namespace Server
