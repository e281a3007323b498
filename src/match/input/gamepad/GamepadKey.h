#pragma once

#include "engine/base/Enum.h"

/// A control of a gamepad. LSLeft to LSDown are the left stick's directions, used as buttons.
// clang-format off
enum class GamepadKey {
    None,
    ButtonA, ButtonB, ButtonX, ButtonY,
    LeftButton, RightButton, LeftTrigger, RightTrigger, LeftStickButton, RightStickButton,
    DPadLeft, DPadRight, DPadUp, DPadDown,
    LSLeft, LSRight, LSUp, LSDown,
    Start, LeftStick, RightStick, Back, DPad
};
// clang-format on
ENUM_NAMES(GamepadKey, None, ButtonA, ButtonB, ButtonX, ButtonY, LeftButton, RightButton, LeftTrigger, RightTrigger,
           LeftStickButton, RightStickButton, DPadLeft, DPadRight, DPadUp, DPadDown, LSLeft, LSRight, LSUp, LSDown,
           Start, LeftStick, RightStick, Back, DPad)

/// A key, alone or together with another.
struct GamepadAction {
    GamepadKey Modifier = GamepadKey::None;
    GamepadKey Key = GamepadKey::None;

    bool operator==(const GamepadAction&) const = default;
};
