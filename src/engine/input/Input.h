#pragma once

#include <glm/glm.hpp>
#include <span>
#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "engine/input/ButtonState.h"
#include "engine/input/Gamepad.h"
#include "engine/input/Key.h"

namespace engine {

enum class MouseButton { Left, Right, Middle };

/// A mouse button or a finger, from its press to the frame of its release. Pixels from the lower left.
struct Pointer {
    static constexpr int FirstFingerId = 3;  // the mouse buttons are 0, 1 and 2

    int Id = 0;
    std::int64_t FingerId = 0;  // the system's own
    glm::vec2 Screen{0}, Moved{0};
    ButtonState State;

    bool IsFinger() const { return Id >= FirstFingerId; }
    int Button() const { return IsFinger() ? 0 : Id; }
};

/// The player's hands in this frame: one snapshot, taken before everything else in Phase::Input.
class Input {
public:
    /// Its turn in Phase::Input; the window comes before it, and who reads it comes after.
    static constexpr int SnapshotOrder = -100;

    static inline Event<const Gamepad&> GamepadAttached_E, GamepadDetached_E;
    /// The player has put one controller down and uses another.
    static inline Event<> ControllerChanged_E;

    /// Reads as untouched while a text field or the developer overlay has the keyboard.
    static const ButtonState& Of(Key key);
    static bool KeyDown(Key key) { return Of(key).WasPressed(); }
    static bool KeyHeld(Key key) { return Of(key).IsHeld(); }
    static bool KeyUp(Key key) { return Of(key).WasReleased(); }

    /// A W S D and the arrows as a direction, for the free camera: raw, and following it in a third of a second.
    static glm::vec2 MovementRaw();
    static glm::vec2 Movement();

    static const ButtonState& Of(MouseButton button);
    static glm::vec2 MousePosition();
    static glm::vec2 MouseMoved();

    /// How far the wheel was turned, in notches; y is positive away from the user.
    static glm::vec2 Wheel();

    /// The buttons and fingers that are down, in the order of their presses.
    static std::span<const Pointer> Pointers();

    /// A button or a finger has gone down in this frame, or the mouse has moved by more than a tremble.
    static bool IsPointerUsed();

    /// All devices: the keyboard first, then the controllers in the order in which they were attached.
    static std::span<const Gamepad> Gamepads();

    /// The controller that leads, else the keyboard: a worn stick that was put down for the mouse must not go on.
    static const Gamepad& ActiveGamepad();

    /// The controller that was used last, also while the mouse leads; before that, the first one, or none.
    static const Gamepad* Controller();

    /// A controller leads: true from its use until mouse, finger or keyboard are used, or it is detached.
    static bool IsGamepadActive();

    /// The controller that led has been detached, and the player has used nothing else since.
    static bool IsGamepadLost();

    /// While it is captured only the captor reads keys, through the next three. A release takes effect with the next
    /// frame, so the Escape that ends editing closes no window.
    static void CaptureKeyboard(bool captured);
    static bool IsKeyboardCaptured();
    static const ButtonState& Captured(Key key);

    /// Keys pressed in this frame, with the system's own repeats, in order. A letter is the one that the user's layout
    /// has there, so that shortcuts are where he expects them.
    static std::span<const Key> TypedKeys();

    /// The text that was finished in this frame, and the one that an input method is still composing. Both are UTF-8.
    static const std::string& TypedText();
    static const std::string& Composition();

    /// The developer overlay uses the mouse in this frame: its presses become no pointers, and buttons and wheel read
    /// as untouched for all but the captor.
    static void CaptureMouse();
    static bool IsMouseCaptured();
    static const ButtonState& Captured(MouseButton button);

    /// The text on the clipboard: the system's, when there is a window.
    static std::string Clipboard();
    static void SetClipboard(std::string_view text);

    /// How the window and the tests put things into the next snapshot. A second change of one button waits a frame.
    struct Inject {
        static void Key(engine::Key key, bool isDown) { Key(key, isDown, key); }
        static void Key(engine::Key key, bool isDown, engine::Key typed);
        static void Text(std::string text);
        static void Composition(std::string text);
        static void MouseMove(glm::vec2 screen);
        static void Mouse(MouseButton button, bool isDown);
        static void Wheel(glm::vec2 notches);

        /// Down again moves the finger.
        static void Finger(std::int64_t fingerId, glm::vec2 screen, bool isDown);

        static void Attach(int gamepadId, std::string name = "Gamepad", int style = 0,
                           DeviceClass deviceClass = DeviceClass::Controller);
        static void Detach(int gamepadId);
        static void Button(int gamepadId, PadButton button, bool isDown);
        static void Axis(int gamepadId, PadAxis axis, float value);
    };

private:
    struct Snapshot;
    static Snapshot& Current();
};

}  // namespace engine
