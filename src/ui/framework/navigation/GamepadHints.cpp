#include "ui/framework/navigation/GamepadHints.h"

#include "engine/input/Input.h"
#include "engine/platform/Device.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/GamepadGraphics.h"
#include "match/input/gamepad/JoystickInputController.h"

namespace UI {

const engine::LayoutClass<ButtonKeyView> buttonKeyViewClass{"ButtonKeyView"};
const engine::LayoutClass<GamepadSpriteSelector> gamepadSpriteSelectorClass{"GamepadSpriteSelector"};
const engine::LayoutClass<ControlsView> controlsViewClass{"ControlsView"};

namespace {

/// Stays beside the image that shows a key, and changes its picture with the controller in the player's hands.
class ShownKey : public engine::Component {
public:
    ShownKey() { WhileAlive += engine::Input::ControllerChanged_E.Connect(this, &ShownKey::Refresh); }

    void Show(GamepadKey key) {
        _key = key;
        Refresh();
    }

private:
    void Refresh() const {
        const bool isShown = JoystickInputController::IsGamepadActive() && _key != GamepadKey::None;
        Object().SetActive(isShown);
        if (isShown) Object().Get<engine::Image>()->SetSprite(GamepadGraphics::Active().GetSprite(_key));
    }

    GamepadKey _key = GamepadKey::None;
};

}  // namespace

void ShowGamepadKey(engine::Image* image, GamepadKey key) {
    if (!image) return;

    auto* shown = image->Object().Get<ShownKey>();
    (shown ? *shown : image->Object().Add<ShownKey>()).Show(key);
}

void GamepadSpriteSelector::OnEnable() {
    if (!_targetImage) _targetImage = Object().Get<engine::Image>();
    WhileEnabled += engine::Input::ControllerChanged_E.Connect(this, &GamepadSpriteSelector::Refresh);
    Refresh();
}

void GamepadSpriteSelector::Refresh() const {
    _targetImage->SetSprite(
        JoystickInputController::IsGamepadActive() ? GamepadGraphics::Active().GetSprite(_gamepadKey) : _generalSprite);
}

void ControlsView::OnEnable() {
    const engine::DeviceKind kind = engine::Device::Current().Kind();
    const bool hasTrigger = kind == engine::DeviceKind::Desktop || kind == engine::DeviceKind::Console ||
                            !JoystickInputController::IsTouchSupported();
    for (const auto& object : {_powerShotTriggerSplitter, _powerShotTriggerTitle, _powerShotTriggerDescription}) {
        object->SetActive(hasTrigger);
    }
}

}  // namespace UI
