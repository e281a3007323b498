#include "ui/framework/navigation/GamepadHints.h"

#include "engine/platform/Device.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/GamepadGraphics.h"
#include "match/input/gamepad/JoystickInputController.h"

namespace UI {

const engine::LayoutClass<ButtonKeyView> buttonKeyViewClass{"ButtonKeyView"};
const engine::LayoutClass<GamepadSpriteSelector> gamepadSpriteSelectorClass{"GamepadSpriteSelector"};
const engine::LayoutClass<ControlsView> controlsViewClass{"ControlsView"};

void ShowGamepadKey(engine::Image* image, GamepadKey key) {
    if (!image) return;

    const bool isShown = JoystickInputController::IsGamepadActive() && key != GamepadKey::None;
    image->Object().SetActive(isShown);
    if (isShown) image->SetSprite(GamepadGraphics::Active().GetSprite(key));
}

void GamepadSpriteSelector::OnEnable() {
    if (!_targetImage) _targetImage = Object().Get<engine::Image>();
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
