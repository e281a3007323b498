#pragma once

#include <string_view>

class UIWindow;
struct PlayerData;

// Helpers for the sample data of the windows.
namespace UI::Notifications::Samples {

/// Logs in a player of that level, without a server.
PlayerData& LogIn(int level = 7);
/// Clicks the button of that name in the window.
void Press(const UIWindow& window, std::string_view name);

}  // namespace UI::Notifications::Samples
