#include "ui/framework/navigation/ButtonKeyBinding.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "tutorial/TutorialManager.h"
#include "ui/framework/navigation/InputProcessors.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/screens/main/MainScreen.h"

namespace UI {

namespace {

struct InputButton {
    std::string_view Name;
    engine::Key Key;
    GamepadKey PadKey;
};

constexpr InputButton InputButtons[] = {{"Submit", engine::Key::Return, GamepadKey::ButtonA},
                                        {"Cancel", engine::Key::Escape, GamepadKey::ButtonB}};

/// Once the player has selected a control with the arrow keys, Return presses that control.
bool IsReturnForSelection() {
    const engine::EventSystem& events = engine::EventSystem::Current();
    return events.IsLedByKeys() && events.Selected() && InputProcessors::MayTakeKeys(*events.Selected());
}

bool IsKeyboardKeyDown(engine::Key key) {
    return key != engine::Key::None && engine::Input::KeyDown(key) &&
           (key != engine::Key::Return || !IsReturnForSelection());
}

}  // namespace

const engine::LayoutClass<ButtonKeyBinding> buttonKeyBindingClass{"ButtonKeyBinding"};

void ButtonKeyBinding::SetKeyboardKey(const std::string& name) {
    if (name.size() == 1 && name[0] >= 'A' && name[0] <= 'Z') {
        _keyboardKey = static_cast<engine::Key>(static_cast<int>(engine::Key::A) + name[0] - 'A');
    } else if (name == "Return") {
        _keyboardKey = engine::Key::Return;
    } else if (name == "Space") {
        _keyboardKey = engine::Key::Space;
    } else if (name == "Tab") {
        _keyboardKey = engine::Key::Tab;
    } else {
        throw engine::LayoutError("no button can have the key " + name);
    }
}

void ButtonKeyBinding::OnEnable() {
    if (_buttonIcon) _buttonIcon->Object().SetActive(false);
    InputProcessors::Current().Add(*this, _gamepadInputPriopity);
}

bool ButtonKeyBinding::ProcessInput() {
    const auto* control = IsKeyDown() ? Object().Get<engine::Selectable>() : nullptr;
    if (!control || !control->IsInteractable() || IsHiddenByWindow()) return false;

    engine::EventSystem::Current().SimulateClick(Object());
    return true;
}

bool ButtonKeyBinding::IsKeyDown() const {
    const auto isDown = [](GamepadKey padKey, engine::Key key) {
        return JoystickInputController::IsKeyDown(padKey) || IsKeyboardKeyDown(key);
    };
    return isDown(_key, _keyboardKey) || std::ranges::any_of(InputButtons, [&](const InputButton& button) {
               return button.Name == _button && isDown(button.PadKey, button.Key);
           });
}

/// While a window is open without the menu, the main menu's keys do nothing here: the window uses them.
bool ButtonKeyBinding::IsHiddenByWindow() const {
    const Screens::MainScreen* screen = _isMainMenuButton ? Screens::MainScreen::Current() : nullptr;
    return screen && !screen->IsMenuOpened() && UIManager::IsAnyWindowOpened() &&
           !TutorialManager::isOpenedStepsExist();
}

}  // namespace UI
