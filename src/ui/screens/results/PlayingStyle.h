#pragma once

#include <string_view>

namespace Data {
struct PlayerSkills;
}

namespace Screens::PlayingStyle {

/// The key of a few words on what these skills are best at; empty for an all-round player.
std::string_view TextKeyOf(const Data::PlayerSkills& skills);

}  // namespace Screens::PlayingStyle
