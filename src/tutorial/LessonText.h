#pragma once

#include "core/text/LocalizationManager.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "ui/framework/widgets/UISpriteManager.h"

namespace Tutorial {

/// The text that tells what to do, in the words for the device in the player's hands. The words for a gamepad show
/// pictures of its keys.
template <class... Keys>
std::string LessonText(std::string_view touchKey, std::string_view keyboardKey, std::string_view gamepadKey,
                       Keys... gamepadKeys) {
    return JoystickInputController::IsStickInHand()
               ? LocalizationManager::Format(gamepadKey, UISpriteManager::GetGamepadSpriteText(gamepadKeys)...)
               : LocalizationManager::TextTouchKeyboard(touchKey, keyboardKey);
}

}  // namespace Tutorial
