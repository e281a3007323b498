/*
 * Chooses a label's wording by input device. Refresh runs on enabling, and again when the language
 * or the controller changes while enabled. It takes the gamepad's text if a gamepad is active and
 * the layout gives a key for one; otherwise the subclass decides between its touch and keyboard
 * keys.
 */
#include "ui/framework/texts/Localizers.h"

#include "core/text/LocalizationManager.h"
#include "data/profile/HintsData.h"
#include "engine/input/Input.h"
#include "engine/platform/Device.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/GamepadTexts.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "match/input/gestures/ControlsSettings.h"

// "ButtonA|RightButton+RightStick" gives two actions: ButtonA alone, then RightStick with
// RightButton as its modifier. The last name is the key, so three names in one action fail. On
// failure the list keeps what was read so far.
bool ReadValue(std::string_view text, std::vector<GamepadAction>& actions) {
    actions.clear();
    for (const std::string_view action : engine::Split(text, '|')) {
        const std::vector<std::string_view> keys = engine::Split(action, '+');
        GamepadAction& read = actions.emplace_back();
        if (keys.empty() || keys.size() > 2 || !engine::ReadValue(keys.back(), read.Key)) return false;
        if (keys.size() == 2 && !engine::ReadValue(keys.front(), read.Modifier)) return false;
    }
    return true;
}

namespace Localization {

const engine::LayoutClass<RichTextLocalizer> richTextLocalizerClass{"RichTextLocalizer"};
const engine::LayoutClass<ControlsLocalizer> controlsLocalizerClass{"ControlsLocalizer"};

void DeviceLocalizer::OnEnable() {
    WhileEnabled += LocalizationManager::LanguageChanged.Connect(this, &DeviceLocalizer::Refresh);
    WhileEnabled += engine::Input::ControllerChanged_E.Connect(this, &DeviceLocalizer::Refresh);
    Refresh();
}

void DeviceLocalizer::Refresh() const {
    const bool isForGamepad = JoystickInputController::IsGamepadActive() && !_gamepadKey.empty();
    engine::Ref(Object().Get<engine::Text>())
        ->Set(isForGamepad ? GamepadTexts::Format(_gamepadKey, _controlActions) : TextWithoutGamepad());
}

std::string RichTextLocalizer::TextWithoutGamepad() const {
    // The keyboard wording needs both a key of its own and a device without touch.
    return LocalizationManager::Text(
        _keyboardKey.empty() || JoystickInputController::IsTouchSupported() ? Key : _keyboardKey);
}

std::string ControlsLocalizer::TextWithoutGamepad() const {
    const Data::HintsData* hints = ControlsSettings::Hints();
    // The hints may be absent; the ordinary keyboard wording is then used.
    const bool swipes = !_keyboardSwipeKey.empty() && hints && hints->TutorialMatchMode == TutorialMatchMode::Swipe &&
                        engine::Device::Current().Kind() == engine::DeviceKind::Desktop;
    return LocalizationManager::TextTouchKeyboard(Key, swipes ? _keyboardSwipeKey : _keyboardKey);
}

}  // namespace Localization
