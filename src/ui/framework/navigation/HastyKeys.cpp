#include "ui/framework/navigation/HastyKeys.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/scene/Engine.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "tutorial/TutorialManager.h"
#include "ui/framework/navigation/InputProcessors.h"

namespace UI {
namespace {

constexpr double TimeToSee = 0.8, Pause = 0.7;  // seconds

/// Whoever moves the selection has seen the window.
bool IsMoveDown() {
    constexpr engine::Key arrows[] = {engine::Key::Left, engine::Key::Right, engine::Key::Up, engine::Key::Down};
    using enum GamepadKey;
    constexpr GamepadKey moves[] = {DPadLeft, DPadRight, DPadUp, DPadDown, LSLeft, LSRight, LSUp, LSDown};
    return std::ranges::any_of(arrows, engine::Input::KeyDown) ||
           std::ranges::any_of(moves, [](GamepadKey key) { return JoystickInputController::IsKeyDown(key); });
}

}  // namespace

void HastyKeys::Hold() {
    _heldUntil = engine::Time().Real() + TimeToSee;
    InputProcessors::Current().Add(*this, InputLayer::Windows);
}

bool HastyKeys::ProcessInput() {
    if (IsMoveDown()) _heldUntil = 0;

    const double now = engine::Time().Real();
    const bool isPressed =
        engine::Input::KeyDown(engine::Key::Return) || JoystickInputController::IsKeyDown(GamepadKey::ButtonA);
    // A lesson has just asked for the key.
    if (!isPressed || now >= _heldUntil || TutorialManager::isOpenedStepsExist()) return false;

    _heldUntil = std::max(_heldUntil, now + Pause);
    return true;
}

}  // namespace UI
