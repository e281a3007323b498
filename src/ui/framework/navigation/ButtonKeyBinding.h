#pragma once

#include <string>
#include <vector>

#include "engine/input/Key.h"
#include "engine/ui/graphics/Image.h"
#include "match/input/gamepad/GamepadKey.h"
#include "ui/framework/navigation/IInputProcessor.h"

namespace UI {

/// Lets a key press the control beside it: class="ButtonKeyBinding" pad-key="Start" keyboard-key="P".
class ButtonKeyBinding : public engine::Component, public IInputProcessor {
public:
    engine::Image* ButtonIcon() const { return _buttonIcon.Get(); }

    bool ProcessInput() override;

    template <class V> static void Fields(V& v) {
        v("pad-key", &ButtonKeyBinding::_key);
        v("keyboard-key", &ButtonKeyBinding::SetKeyboardKeys);
        v("button", &ButtonKeyBinding::_button);
        v("key-layer", &ButtonKeyBinding::_gamepadInputPriopity);
        v("main-menu-button", &ButtonKeyBinding::_isMainMenuButton);
        v("_buttonIcon", &ButtonKeyBinding::_buttonIcon, engine::MayBeAbsent);
    }

protected:
    void OnEnable() override;

private:
    /// Takes letters, "Return", "Space" and "Tab", with blanks between them.
    void SetKeyboardKeys(const std::string& names);
    bool IsKeyDown() const;
    bool IsHiddenByWindow() const;

    GamepadKey _key = GamepadKey::None;
    std::vector<engine::Key> _keyboardKeys;
    std::string _button;  // "Submit" or "Cancel", the two buttons that the toolkit knows by name
    int _gamepadInputPriopity = InputLayer::Screens;
    bool _isMainMenuButton = false;
    engine::Ref<engine::Image> _buttonIcon;
};

}  // namespace UI
