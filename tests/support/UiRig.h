#pragma once

#include <string>
#include <string_view>

#include "engine/input/Input.h"
#include "engine/ui/RectTransform.h"
#include "support/TestRig.h"

/// An engine with a screen of 800 x 450, so that a pixel is a canvas unit, and with hands to work its interface.
class UiRig : public engine::TestRig {
public:
    static constexpr int GamepadId = 1;

    UiRig();

    /// Builds a layout and runs a frame.
    engine::SceneObject& Show(std::string_view xml);

    /// The first object of that name in any layout shown, hidden ones included. Throws if there is none.
    engine::SceneObject& Object(std::string_view name) const;
    template <class T> T& Get(std::string_view name) const { return *engine::Ref<T>(Object(name).Get<T>()); }
    engine::Rect Area(std::string_view name) const { return Get<engine::RectTransform>(name).ScreenRect(); }

    // Each of these takes the frames that it needs.
    void MoveMouse(glm::vec2 screen);
    void Press(glm::vec2 screen);
    void Release();
    void Tap(glm::vec2 screen);
    void Tap(std::string_view name) { Tap(Area(name).Center()); }
    void Hit(engine::Key key);
    void Hit(engine::PadButton button);
    void Type(std::string text);
};
