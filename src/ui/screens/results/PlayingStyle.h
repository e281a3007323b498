#pragma once

#include <string_view>

namespace Data {
struct PlayerSkills;
}

namespace Screens::PlayingStyle {

/// The key of a few words on how somebody with these skills likes to play; empty for an all-round player.
std::string_view TextKeyOf(const Data::PlayerSkills& skills);

}  // namespace Screens::PlayingStyle
