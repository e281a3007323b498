#pragma once

#include <span>
#include <string>
#include <string_view>

#include "match/input/gamepad/GamepadKey.h"

/// Texts that name a control. While a gamepad leads, the pictures of its keys fill the placeholders of the third
/// wording; otherwise the device decides between the first two.
namespace GamepadTexts {

std::string Text(std::string_view touchScreenKey, std::string_view keyboardKey, std::string_view gamepadKey,
                 GamepadKey action);
std::string Text(std::string_view touchScreenKey, std::string_view keyboardKey, std::string_view gamepadKey,
                 GamepadKey action1, GamepadKey action2);
/// The modifier is {0} and the key {1}.
std::string Text(std::string_view touchScreenKey, std::string_view keyboardKey, std::string_view gamepadKey,
                 GamepadAction action);

/// The text of the key with one placeholder for each whole action, whatever device leads.
std::string Format(std::string_view key, std::span<const GamepadAction> actions);

}  // namespace GamepadTexts
