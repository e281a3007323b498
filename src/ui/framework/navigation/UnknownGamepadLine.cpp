#include "ui/framework/navigation/UnknownGamepadLine.h"

#include "core/text/LocalizationManager.h"
#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "engine/ui/files/LayoutClass.h"

namespace UI {
namespace {

constexpr double ShownSeconds = 10;

}  // namespace

const engine::LayoutClass<UnknownGamepadLine> unknownGamepadLineClass{"UnknownGamepadLine"};

void UnknownGamepadLine::OnCreate() {
    Object().SetActive(false);
    WhileAlive += engine::Input::GamepadAttached_E.Connect(this, &UnknownGamepadLine::ShowFor);
    for (const engine::Gamepad& gamepad : engine::Input::Gamepads()) ShowFor(gamepad);
}

void UnknownGamepadLine::ShowFor(const engine::Gamepad& gamepad) {
    if (gamepad.Class != engine::DeviceClass::None) return;

    _text->Set(engine::Format(LocalizationManager::Text("gamepad.unknown"), engine::Text::Foreign(gamepad.Name)));
    Object().SetActive(true);
    engine::Runner::Stop(_hiding);
    _hiding = After(ShownSeconds, [this] { Object().SetActive(false); });
}

}  // namespace UI
