#include "match/input/gamepad/GamepadTexts.h"

#include <vector>

#include "core/text/LocalizationManager.h"
#include "match/input/gamepad/GamepadGraphics.h"
#include "match/input/gamepad/JoystickInputController.h"

namespace GamepadTexts {
namespace {

std::string ForDevice(std::string_view touchScreenKey, std::string_view keyboardKey, std::string_view gamepadKey,
                      std::initializer_list<GamepadAction> actions) {
    return JoystickInputController::IsStickInHand()
               ? Format(gamepadKey, actions)
               : LocalizationManager::TextTouchKeyboard(touchScreenKey, keyboardKey);
}

}  // namespace

std::string Text(std::string_view touchScreenKey, std::string_view keyboardKey, std::string_view gamepadKey,
                 GamepadKey action) {
    return ForDevice(touchScreenKey, keyboardKey, gamepadKey, {{.Key = action}});
}

std::string Text(std::string_view touchScreenKey, std::string_view keyboardKey, std::string_view gamepadKey,
                 GamepadKey action1, GamepadKey action2) {
    return ForDevice(touchScreenKey, keyboardKey, gamepadKey, {{.Key = action1}, {.Key = action2}});
}

std::string Text(std::string_view touchScreenKey, std::string_view keyboardKey, std::string_view gamepadKey,
                 GamepadAction action) {
    return Text(touchScreenKey, keyboardKey, gamepadKey, action.Modifier, action.Key);
}

std::string Format(std::string_view key, std::span<const GamepadAction> actions) {
    if (actions.empty()) return LocalizationManager::Text(key);

    std::vector<std::string> pictures;
    for (const GamepadAction action : actions) pictures.push_back(UI::GamepadGraphics::Active().GetSpriteText(action));
    const std::vector<engine::FormatArgument> arguments(pictures.begin(), pictures.end());
    return engine::FormatList(LocalizationManager::Text(key), arguments);
}

}  // namespace GamepadTexts
