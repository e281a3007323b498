#include "engine/input/Input.h"

#include <algorithm>
#include <array>
#include <deque>
#include <functional>
#include <vector>

#include "engine/platform/Window.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"

namespace engine {
namespace {

constexpr int NoId = -1, KeyboardId = -2;
constexpr float Tremble = 4;  // of a mouse that nobody moves, in pixels
constexpr float MovementChangePerSecond = 3;

const ButtonState untouched;

/// A button as the events leave it, and as the snapshot shows it.
struct Switch {
    bool IsDown = false;
    ButtonState State;
};

/// False when the button has changed in this frame already, so that the change must wait for the next.
bool Change(bool& isDown, const ButtonState& shown, bool value) {
    if (value != isDown && isDown != shown.IsHeld()) return false;
    isDown = value;
    return true;
}

bool IsEditingKey(Key key) {
    return (key >= Key::Return && key <= Key::Tab) || (key >= Key::Insert && key <= Key::Up);
}

bool IsModifier(Key key) {
    return key >= Key::LeftControl;
}

}  // namespace

struct Input::Snapshot {
    struct Finger {
        std::int64_t Id;
        glm::vec2 Screen;
        bool IsDown = true, IsNew = true;
    };

    Snapshot() {
        Gamepad& keyboard = Gamepads.emplace_back();
        keyboard.Id = KeyboardId;
        keyboard.Name = "Keyboard";
        keyboard.Class = DeviceClass::Keyboard;
    }

    void Take() {
        TypedKeys.clear();
        TypedText.clear();
        Wheel = {0, 0};
        IsKeyboardWithheld = IsKeyboardCaptured;
        IsMouseCaptured = false;
        const glm::vec2 mouseBefore = Mouse;
        while (!Events.empty() && Events.front()()) Events.pop_front();
        MouseMoved = Mouse - mouseBefore;
        IsMouseUsed = glm::distance(Mouse, MouseAtRest) > Tremble;
        if (IsMouseUsed) MouseAtRest = Mouse;

        const double now = Time().Real();
        for (Switch& key : Keys) key.State.Update(key.IsDown, now);
        for (Switch& button : MouseButtons) button.State.Update(button.IsDown, now);
        UpdatePointers(now);
        PresentKeyboardAsGamepad();
        for (Gamepad& gamepad : Gamepads) gamepad.Update(now);
        FindWhoLeads();

        const float change = MovementChangePerSecond * Time().RealDelta();
        Movement += glm::clamp(MovementRaw() - Movement, -change, change);
    }

    void UpdatePointers(double now) {
        std::erase_if(Pointers, [](const Pointer& pointer) { return pointer.State.WasReleased(); });

        for (int id = 0; id < Pointer::FirstFingerId; ++id) {
            if (MouseButtons[id].State.WasPressed()) Pointers.push_back({.Id = id, .Screen = Mouse});
        }
        for (Finger& finger : Fingers) {
            if (!std::exchange(finger.IsNew, false)) continue;
            Pointers.push_back({.Id = FreeFingerId(), .FingerId = finger.Id, .Screen = finger.Screen});
        }

        for (Pointer& pointer : Pointers) {
            const Finger* finger = pointer.IsFinger() ? FindFinger(pointer.FingerId) : nullptr;
            const glm::vec2 screen = finger ? finger->Screen : Mouse;
            pointer.Moved = screen - std::exchange(pointer.Screen, screen);
            pointer.State.Update(finger ? finger->IsDown : MouseButtons[pointer.Id].IsDown, now);
        }
        std::erase_if(Fingers, [](const Finger& finger) { return !finger.IsDown; });
    }

    int FreeFingerId() const {
        int id = Pointer::FirstFingerId;
        while (std::ranges::find(Pointers, id, &Pointer::Id) != Pointers.end()) ++id;
        return id;
    }

    void PresentKeyboardAsGamepad() {
        const auto way = [](Key less, Key more) { return float(KeyHeld(more)) - float(KeyHeld(less)); };
        Gamepad& keyboard = Gamepads.front();
        keyboard.SetAxis(PadAxis::LeftX, way(Key::A, Key::D));
        keyboard.SetAxis(PadAxis::LeftY, way(Key::S, Key::W));
        keyboard.SetAxis(PadAxis::RightX, way(Key::Left, Key::Right));
        keyboard.SetAxis(PadAxis::RightY, way(Key::Down, Key::Up));
        keyboard.SetAxis(PadAxis::LeftTrigger, KeyHeld(Key::Q));
        keyboard.SetAxis(PadAxis::RightTrigger, KeyHeld(Key::E));
        keyboard.IsDown(PadButton::LeftBumper) = KeyHeld(Key::LeftShift);
        keyboard.IsDown(PadButton::RightBumper) = KeyHeld(Key::Space);
        keyboard.IsDown(PadButton::Action1) = KeyHeld(Key::Return);
        keyboard.IsDown(PadButton::Action2) = KeyHeld(Key::F);
    }

    void FindWhoLeads() {
        const int controllerBefore = ControllerId;
        for (const Gamepad& gamepad : Gamepads) {
            if (!gamepad.IsActive()) continue;
            IsGamepadLost = false;
            if (gamepad.Class == DeviceClass::Controller) {
                ControllerId = gamepad.Id;
                IsGamepadActive = true;
            } else if (std::ranges::any_of(gamepad._buttons, &ButtonState::WasPressed)) {
                IsGamepadActive = false;  // a key that is only held may have something lying on it
            }
        }
        if (IsPointerUsed()) IsGamepadActive = IsGamepadLost = false;
        if (controllerBefore != ControllerId && controllerBefore != NoId) ControllerChanged_E.Raise();
    }

    /// A press stays where it happened: what moves after it waits for the next frame.
    bool HasMouseButtonChanged() const {
        return std::ranges::any_of(MouseButtons, [](const Switch& s) { return s.IsDown != s.State.IsHeld(); });
    }

    Finger* FindFinger(std::int64_t id) {
        const auto found = std::ranges::find(Fingers, id, &Finger::Id);
        return found == Fingers.end() ? nullptr : &*found;
    }

    Gamepad* FindGamepad(int id) {
        const auto found = std::ranges::find(Gamepads, id, &Gamepad::Id);
        return found == Gamepads.end() ? nullptr : &*found;
    }

    /// Each enters the snapshot, or says that it and all behind it must wait for the next frame.
    std::deque<std::function<bool()>> Events;

    std::array<Switch, static_cast<std::size_t>(Key::Count)> Keys;
    std::vector<Key> TypedKeys;
    std::string TypedText, Composition, Clipboard;
    glm::vec2 Movement{0};
    bool IsKeyboardCaptured = false, IsKeyboardWithheld = false;

    std::array<Switch, Pointer::FirstFingerId> MouseButtons;
    glm::vec2 Mouse{0}, MouseMoved{0}, Wheel{0};
    glm::vec2 MouseAtRest{0};  // a slow hand adds up from here
    bool IsMouseUsed = false, IsMouseCaptured = false;
    std::vector<Finger> Fingers;
    std::vector<Pointer> Pointers;

    std::vector<Gamepad> Gamepads;
    int ControllerId = NoId;
    bool IsGamepadActive = false, IsGamepadLost = false;

    Connection EveryFrame = Engine::At(Phase::Input).Connect(this, &Snapshot::Take, SnapshotOrder);
};

Input::Snapshot& Input::Current() {
    return Engine::Service<Snapshot>();
}

const ButtonState& Input::Of(Key key) {
    return Current().IsKeyboardWithheld ? untouched : Captured(key);
}

glm::vec2 Input::MovementRaw() {
    const auto either = [](Key a, Key b) { return float(KeyHeld(a) || KeyHeld(b)); };
    return {either(Key::D, Key::Right) - either(Key::A, Key::Left),
            either(Key::W, Key::Up) - either(Key::S, Key::Down)};
}

glm::vec2 Input::Movement() {
    return Current().Movement;
}

const ButtonState& Input::Of(MouseButton button) {
    return Current().IsMouseCaptured ? untouched : Captured(button);
}

glm::vec2 Input::MousePosition() {
    return Current().Mouse;
}

glm::vec2 Input::MouseMoved() {
    return Current().MouseMoved;
}

glm::vec2 Input::Wheel() {
    return Current().IsMouseCaptured ? glm::vec2(0) : Current().Wheel;
}

std::span<const Pointer> Input::Pointers() {
    return Current().Pointers;
}

bool Input::IsPointerUsed() {
    return std::ranges::any_of(Pointers(), &ButtonState::WasPressed, &Pointer::State) || Current().IsMouseUsed;
}

std::span<const Gamepad> Input::Gamepads() {
    return Current().Gamepads;
}

const Gamepad& Input::ActiveGamepad() {
    return IsGamepadActive() ? *Controller() : Gamepads().front();
}

const Gamepad* Input::Controller() {
    if (const Gamepad* used = Current().FindGamepad(Current().ControllerId)) return used;

    const auto first = std::ranges::find(Current().Gamepads, DeviceClass::Controller, &Gamepad::Class);
    return first == Current().Gamepads.end() ? nullptr : &*first;
}

bool Input::IsGamepadActive() {
    return Current().IsGamepadActive;
}

bool Input::IsGamepadLost() {
    return Current().IsGamepadLost;
}

void Input::CaptureKeyboard(bool captured) {
    Current().IsKeyboardCaptured = captured;
    Current().IsKeyboardWithheld |= captured;
    Current().Composition.clear();  // an input method that is cut off does not say so
    if (Window* window = Window::Current()) window->SetTextInput(captured);
}

bool Input::IsKeyboardCaptured() {
    return Current().IsKeyboardWithheld;
}

const ButtonState& Input::Captured(Key key) {
    return Current().Keys.at(static_cast<std::size_t>(key)).State;
}

std::span<const Key> Input::TypedKeys() {
    return Current().TypedKeys;
}

const std::string& Input::TypedText() {
    return Current().TypedText;
}

const std::string& Input::Composition() {
    return Current().Composition;
}

void Input::CaptureMouse() {
    Current().IsMouseCaptured = true;
    std::erase_if(Current().Pointers,
                  [](const Pointer& pointer) { return !pointer.IsFinger() && pointer.State.WasPressed(); });
}

bool Input::IsMouseCaptured() {
    return Current().IsMouseCaptured;
}

const ButtonState& Input::Captured(MouseButton button) {
    return Current().MouseButtons[static_cast<std::size_t>(button)].State;
}

std::string Input::Clipboard() {
    const Window* window = Window::Current();
    return window ? window->Clipboard() : Current().Clipboard;
}

void Input::SetClipboard(std::string_view text) {
    Current().Clipboard = text;
    if (Window* window = Window::Current()) window->SetClipboard(Current().Clipboard);
}

void Input::Inject::Key(engine::Key key, bool isDown, engine::Key typed) {
    Current().Events.push_back([=, &input = Current()] {
        // Whoever takes the typed keys asks for the modifiers afterwards, and must find those that went with them.
        const bool hasTyped = input.IsKeyboardCaptured && !std::ranges::all_of(input.TypedKeys, IsModifier);
        if (hasTyped && IsModifier(key)) return false;

        Switch& target = input.Keys.at(static_cast<std::size_t>(key));
        if (!Change(target.IsDown, target.State, isDown)) return false;
        if (isDown) input.TypedKeys.push_back(typed);
        return true;
    });
}

void Input::Inject::Text(std::string text) {
    Current().Events.push_back([text = std::move(text), &input = Current()] {
        // Readers take a frame's text before its keys.
        if (std::ranges::any_of(input.TypedKeys, IsEditingKey)) return false;
        input.TypedText += text;
        input.Composition.clear();
        return true;
    });
}

void Input::Inject::Composition(std::string text) {
    Current().Events.push_back([text = std::move(text), &input = Current()] {
        input.Composition = text;
        return true;
    });
}

void Input::Inject::MouseMove(glm::vec2 screen) {
    Current().Events.push_back([=, &input = Current()] {
        if (input.HasMouseButtonChanged()) return false;
        input.Mouse = screen;
        return true;
    });
}

void Input::Inject::Mouse(MouseButton button, bool isDown) {
    Current().Events.push_back([=, &input = Current()] {
        Switch& target = input.MouseButtons[static_cast<std::size_t>(button)];
        return Change(target.IsDown, target.State, isDown);
    });
}

void Input::Inject::Wheel(glm::vec2 notches) {
    Current().Events.push_back([=, &input = Current()] {
        input.Wheel += notches;
        return true;
    });
}

void Input::Inject::Finger(std::int64_t fingerId, glm::vec2 screen, bool isDown) {
    Current().Events.push_back([=, &input = Current()] {
        Snapshot::Finger* finger = input.FindFinger(fingerId);
        if (!finger) {
            if (isDown) input.Fingers.push_back({fingerId, screen});
            return true;
        }
        if (finger->IsNew || !finger->IsDown) return false;
        finger->Screen = screen;
        finger->IsDown = isDown;
        return true;
    });
}

void Input::Inject::Attach(int gamepadId, std::string name, int style, DeviceClass deviceClass) {
    Current().Events.push_back([=, &input = Current()] {
        if (input.FindGamepad(gamepadId)) return true;

        Gamepad& gamepad = input.Gamepads.emplace_back();
        gamepad.Id = gamepadId;
        gamepad.Name = name;
        gamepad.Class = deviceClass;
        gamepad.Style = style;
        GamepadAttached_E.Raise(gamepad);
        return true;
    });
}

void Input::Inject::Detach(int gamepadId) {
    Current().Events.push_back([=, &input = Current()] {
        if (!input.FindGamepad(gamepadId)) return true;

        const Gamepad detached = *input.FindGamepad(gamepadId);
        std::erase_if(input.Gamepads, [=](const Gamepad& gamepad) { return gamepad.Id == gamepadId; });
        if (input.IsGamepadActive && input.ControllerId == gamepadId) {
            input.IsGamepadActive = false;
            input.IsGamepadLost = true;
        }
        GamepadDetached_E.Raise(detached);
        return true;
    });
}

void Input::Inject::Button(int gamepadId, PadButton button, bool isDown) {
    Current().Events.push_back([=, &input = Current()] {
        Gamepad* gamepad = input.FindGamepad(gamepadId);
        return !gamepad || Change(gamepad->IsDown(button), (*gamepad)[button], isDown);
    });
}

void Input::Inject::Axis(int gamepadId, PadAxis axis, float value) {
    Current().Events.push_back([=, &input = Current()] {
        if (Gamepad* gamepad = input.FindGamepad(gamepadId)) gamepad->SetAxis(axis, value);
        return true;
    });
}

}  // namespace engine
