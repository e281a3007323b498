#pragma once

#include <string_view>

struct PlayerData;

namespace Screens::PlayingStyle {

/// The key of a few words on how an opponent likes to play; empty for an all-round player.
std::string_view TextKeyOf(const PlayerData& opponent);

}  // namespace Screens::PlayingStyle
