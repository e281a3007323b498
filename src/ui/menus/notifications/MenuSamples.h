#pragma once

#include <string_view>

class UIWindow;
struct PlayerData;

// For the windows' samples.
namespace UI::Notifications::Samples {

/// A player who has no server.
PlayerData& LogIn(int level = 7);
/// Clicks the button of that name.
void Press(const UIWindow& window, std::string_view name);

}  // namespace UI::Notifications::Samples
