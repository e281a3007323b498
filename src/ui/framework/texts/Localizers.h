#pragma once

#include <string>
#include <vector>

#include "engine/ui/graphics/Text.h"
#include "match/input/gamepad/GamepadKey.h"

/// In a layout: "ButtonA|RightButton+RightStick".
bool ReadValue(std::string_view text, std::vector<GamepadAction>& actions);

namespace Localization {

/// Writes the label beside it when it is shown and when the language changes, in the wording for the device in the
/// player's hands. It does not follow a change of device meanwhile. A label with one wording needs only a key.
class DeviceLocalizer : public engine::Component {
public:
    template <class V> static void Fields(V& v) {
        v("touch-text", &DeviceLocalizer::Key);
        v("keyboard-text", &DeviceLocalizer::_keyboardKey);
        v("gamepad-text", &DeviceLocalizer::_gamepadKey);
        v("actions", &DeviceLocalizer::_controlActions);
    }

    /// For touch, and for every device without a wording of its own. A new one counts from the next refresh on.
    std::string Key;

protected:
    void OnEnable() override;

    /// The text while no gamepad leads, or when there is none for it.
    virtual std::string TextWithoutGamepad() const = 0;

    std::string _keyboardKey;

private:
    void Refresh() const;

    std::string _gamepadKey;
    std::vector<GamepadAction> _controlActions;  // their pictures fill the placeholders of the gamepad's text
};

class RichTextLocalizer : public DeviceLocalizer {
protected:
    std::string TextWithoutGamepad() const override;
};

/// For texts that explain the controls: on a desktop, players who have learned to swipe get their own.
class ControlsLocalizer : public DeviceLocalizer {
public:
    template <class V> static void Fields(V& v) {
        DeviceLocalizer::Fields(v);
        v("keyboard-swipe-text", &ControlsLocalizer::_keyboardSwipeKey);
    }

protected:
    std::string TextWithoutGamepad() const override;

private:
    std::string _keyboardSwipeKey;
};

}  // namespace Localization
