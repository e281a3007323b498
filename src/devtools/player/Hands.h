#pragma once

#include <deque>
#include <glm/glm.hpp>
#include <string>
#include <string_view>

#include "engine/input/Input.h"

/// The scripted player's one mouse, one keyboard and one gamepad, through which it does everything. The program gets
/// the input in its next frame. The last inputs are kept for the report of a failure.
class Hands {
public:
    /// Names are "Return", "Space", "A" or "Digit1" for keys, and "A", "B", "X", "Y", "LeftBumper", "Start", "DPadUp"
    /// or "RightStickUp" for the gamepad. An unknown name throws a ScriptFailure.
    static engine::Key KeyNamed(std::string_view name);
    static engine::PadButton PadButtonNamed(std::string_view name);

    glm::vec2 Cursor() const { return _cursor; }
    void MoveMouse(glm::vec2 screen);
    void Mouse(engine::MouseButton button, bool isDown);
    void Wheel(float notches);

    void Key(engine::Key key, bool isDown);
    void Type(std::string text);

    /// These attach the gamepad if it is not attached. Triggers, and the sticks' directions in Pad, are pushed all the
    /// way.
    void Pad(engine::PadButton button, bool isDown);
    void Stick(bool isRight, glm::vec2 bias);
    bool IsPadAttached() const { return _isPadAttached; }
    void SetPadAttached(bool isAttached);

    /// Adds something to the last inputs that was not done through this class.
    void Note(std::string input);
    const std::deque<std::string>& LastInputs() const { return _lastInputs; }

    /// Must be called for a new engine, which knows nothing of the keys that were held or the gamepad that was
    /// attached.
    void OnProgramStarted();

private:
    std::deque<std::string> _lastInputs;
    glm::vec2 _cursor{0};
    bool _isPadAttached = false;
};
