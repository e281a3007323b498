#pragma once

#include <concepts>
#include <functional>
#include <string>

#include "core/text/LocalizationManager.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "ui/framework/widgets/UISpriteManager.h"

namespace Tutorial {

/// What a lesson says, in the words for the device in the player's hands. A talk that is open when another device is
/// taken up asks for them again.
class LessonText {
public:
    LessonText() : LessonText(std::string()) {}
    /// The same words for every device.
    LessonText(std::string words) : _words([words = std::move(words)] { return words; }) {}
    template <std::invocable Function> LessonText(Function words) : _words(std::move(words)) {}

    /// The words for a gamepad show pictures of its keys.
    template <class... Keys>
    LessonText(std::string touchKey, std::string keyboardKey, std::string gamepadKey, Keys... gamepadKeys)
        : _words([=] {
              return JoystickInputController::IsStickInHand()
                         ? LocalizationManager::Format(gamepadKey,
                                                       UISpriteManager::GetGamepadSpriteText(gamepadKeys)...)
                         : LocalizationManager::TextTouchKeyboard(touchKey, keyboardKey);
          }) {}

    /// Nothing, while no gamepad leads.
    template <class... Keys> static LessonText OnlyForGamepad(std::string key, Keys... gamepadKeys) {
        return LessonText([=] {
            if (!JoystickInputController::IsGamepadActive()) return std::string();
            return LocalizationManager::Format(key, UISpriteManager::GetGamepadSpriteText(gamepadKeys)...);
        });
    }

    operator std::string() const { return _words(); }

private:
    std::function<std::string()> _words;
};

}  // namespace Tutorial
