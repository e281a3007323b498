#pragma once

#include <deque>
#include <glm/glm.hpp>
#include <string>
#include <string_view>

#include "engine/input/Input.h"

/// All that the scripted player can do to the program: one mouse, one keyboard and one gamepad. What it does shows in
/// the next frame's input. It remembers the last inputs, for the report of a failure.
class Hands {
public:
    /// "Return", "Space", "A", "Digit1"; and "A", "B", "X", "Y", "LeftBumper", "Start", "DPadUp", "RightStickUp". An
    /// unknown name is a ScriptFailure.
    static engine::Key KeyNamed(std::string_view name);
    static engine::PadButton PadButtonNamed(std::string_view name);

    glm::vec2 Cursor() const { return _cursor; }
    void MoveMouse(glm::vec2 screen);
    void Mouse(engine::MouseButton button, bool isDown);
    void Wheel(float notches);

    void Key(engine::Key key, bool isDown);
    void Type(std::string text);

    /// Both attach the gamepad if need be. Triggers and the sticks' directions are pushed all the way.
    void Pad(engine::PadButton button, bool isDown);
    void Stick(bool isRight, glm::vec2 bias);
    bool IsPadAttached() const { return _isPadAttached; }
    void SetPadAttached(bool isAttached);

    /// For what is done to the program in another way.
    void Note(std::string input);
    const std::deque<std::string>& LastInputs() const { return _lastInputs; }

    /// A new engine has seen none of what was held or attached.
    void OnProgramStarted();

private:
    std::deque<std::string> _lastInputs;
    glm::vec2 _cursor{0};
    bool _isPadAttached = false;
};
