#pragma once

#include <cstdint>

struct PlayerData;

/// In early versions the tutorial's progress and some settings were stored on the device; now they are in the profile.
namespace LegacyTutorial {

inline constexpr std::int32_t LastVersionWithLocalState = 45;

/// Takes over what was stored on the device, if a message in the inbox tells that the player has just updated from such
/// a version.
void MergeInto(PlayerData& player);

}  // namespace LegacyTutorial
