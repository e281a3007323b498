#pragma once

#include "engine/base/Statics.h"
#include "engine/input/Gamepad.h"
#include "engine/scene/Component.h"
#include "match/input/gamepad/GamepadKey.h"

/// The gamepad for everybody: what was pressed in this frame, and MatchJoystickState::Current, which the
/// player's commander reads. The component, in the scene "Start", feeds that state; UI::InputProcessors then offers the
/// frame to the interface.
///
/// The keyboard plays a match as if it were a gamepad, but it is no key for the menus: all key queries refuse it.
class JoystickInputController : public engine::Component {
public:
    /// Its turn in Phase::Input: after the pointers and before the input processors.
    static constexpr int FrameOrder = 50;

    /// Full deflections a second at which the match's sticks follow the device.
    static constexpr float MotionStickSensitivity = 5;

    /// An input processor of the interface has taken this frame's input.
    static inline bool IsInputProcessed = false;

    /// A gamepad leads: true from its use until the pointer or the keyboard is used, or it is pulled out.
    static bool IsGamepadActive();
    /// In a match: the player plays with the keyboard, and not by pointing.
    static bool IsKeyboardAiming();
    /// In a match either of the two, and in the menus only a gamepad.
    static bool IsStickInHand() { return IsGamepadActive() || IsKeyboardAiming(); }

    /// The first controller on which something is pressed, else the device that leads.
    static const engine::Gamepad& ActiveDevice();

    /// Pressed in this frame. The sticks as a whole, Back and DPad are never down.
    static bool IsKeyDown(GamepadKey key);
    /// A modifier must have been pressed in the same frame.
    static bool IsKeyDown(GamepadAction action);
    static bool IsAnyButtonDown();

    /// Only the directional pad and the left stick's directions can be held.
    static bool IsKeyHold(GamepadKey key);
    /// True at the press, and then every 0.2 s.
    static bool IsKeyHoldWithTimeInterval(GamepadKey key);

    /// For LeftStick and RightStick: pushed beyond the dead zone.
    static bool IsStickBiased(GamepadKey key);

    /// One in use before any other; none when no controller is attached.
    static const engine::Gamepad* FindAnyConnectedController();
    static bool IsGamepadConnected() { return FindAnyConnectedController() != nullptr; }

    static bool IsTouchSupported();
    static bool IsMultitouchSupported() { return IsTouchSupported(); }

protected:
    void OnEnable() override;

private:
    static void UpdateJoystickState();

    static const engine::StaticReset _reset;
    static inline bool _isKeyboardLast = false;  // its arrows or Return, used after mouse, finger and controller
};
