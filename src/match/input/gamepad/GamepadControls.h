#pragma once

#include "match/input/gamepad/GamepadKey.h"

/// Which control does what, for the screens and their hints. The match reads its own through MatchJoystickState.
struct GamepadControls {
    static constexpr GamepadAction Aim{.Key = GamepadKey::RightStick};
    static constexpr GamepadAction TimedShot{.Modifier = GamepadKey::RightButton, .Key = GamepadKey::RightStick};
    static constexpr GamepadAction SliceShot{.Modifier = GamepadKey::LeftTrigger, .Key = GamepadKey::RightStick};
    static constexpr GamepadAction Lob{.Modifier = GamepadKey::RightTrigger, .Key = GamepadKey::RightStick};
    static constexpr GamepadAction QuickRecovery{.Modifier = GamepadKey::LeftButton, .Key = GamepadKey::LeftStick};
    static constexpr GamepadAction Recovery{.Key = GamepadKey::LeftStick};

    static constexpr GamepadAction MainMenu{.Key = GamepadKey::Start};
    static constexpr GamepadAction ClubWindow{.Key = GamepadKey::LeftButton};
    static constexpr GamepadAction QuickMatchWindow{.Key = GamepadKey::RightButton};
    static constexpr GamepadAction PlayerWindow{.Key = GamepadKey::ButtonA};
    static constexpr GamepadAction LeagueWindow{.Key = GamepadKey::ButtonX};
    static constexpr GamepadAction CoachWindow{.Key = GamepadKey::ButtonY};
    static constexpr GamepadAction CardDetails{.Key = GamepadKey::ButtonY};
    static constexpr GamepadAction CloseWindow{.Key = GamepadKey::ButtonB};
};
