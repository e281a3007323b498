#pragma once

#include <cstdint>

struct PlayerData;

/// Early versions kept the tutorial's progress and some settings on the device; today the profile has them.
namespace LegacyTutorial {

inline constexpr std::int32_t LastVersionWithLocalState = 45;

/// Takes that state over, if the inbox says that the player has just updated from such a version.
void MergeInto(PlayerData& player);

}  // namespace LegacyTutorial
