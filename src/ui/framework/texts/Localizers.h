#pragma once

#include <string>
#include <vector>

#include "engine/ui/graphics/Text.h"
#include "match/input/gamepad/GamepadKey.h"

/// Reads the actions from a layout: "ButtonA|RightButton+RightStick".
bool ReadValue(std::string_view text, std::vector<GamepadAction>& actions);

namespace Localization {

/// Fills the label beside it when it is shown and when the language changes, in the wording for the device in the
/// player's hands. A change of device in between does not change the text. A label with a single wording needs no
/// localizer, only a key.
class DeviceLocalizer : public engine::Component {
public:
    template <class V> static void Fields(V& v) {
        v("touch-text", &DeviceLocalizer::Key);
        v("keyboard-text", &DeviceLocalizer::_keyboardKey);
        v("gamepad-text", &DeviceLocalizer::_gamepadKey);
        v("actions", &DeviceLocalizer::_controlActions);
    }

    /// The wording for touch, and for every device that has none of its own. A new key takes effect when the text is
    /// next filled.
    std::string Key;

protected:
    void OnEnable() override;

    /// The text while no gamepad leads, or when there is no wording for it.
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

/// For texts that explain the controls. Players on a desktop who have learned to swipe get a wording of their own.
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
