#pragma once

#include <optional>

#include "ui/framework/buttons/CustomButton.h"

namespace UI {

/// Raises Held once when the pointer has stayed down on its object for long enough, on real time.
class HoldButton : public engine::Component, public engine::PressHandler, public engine::HoverHandler {
public:
    engine::Event<> Held;

    void OnPointerDown(const engine::PointerEvent&) override;
    void OnPointerUp(const engine::PointerEvent&) override { _pressedTime.reset(); }
    void OnPointerExit(const engine::PointerEvent&) override { _pressedTime.reset(); }

    template <class V> static void Fields(V& v) {
        v("hold-time", &HoldButton::_holdTime);
        v("hold", &HoldButton::Held);
    }

protected:
    void OnDisable() override { _pressedTime.reset(); }

private:
    void OnFrame() override;

    float _holdTime = 2;  // seconds
    std::optional<double> _pressedTime;
};

namespace Controls {

/// A button for stepping a number: while it is held it clicks by itself, at first once at a time, then ten and at last
/// a hundred times. Only the release makes a sound.
class TapAndHoldButton : public CustomButton {
public:
    void OnPointerDown(const engine::PointerEvent& pointer) override;
    void OnPointerUp(const engine::PointerEvent& pointer) override;
    void OnPointerExit(const engine::PointerEvent& pointer) override;

    template <class V> static void Fields(V& v) {
        CustomButton::Fields(v);
        v("activation-time", &TapAndHoldButton::_activationTime);
        v("acceleration-time", &TapAndHoldButton::_accelerationTime);
        v("click-interval", &TapAndHoldButton::_clickInterval);
    }

private:
    engine::Routine Repeat();

    float _activationTime = 1, _accelerationTime = 2, _clickInterval = 0.1f;  // seconds of real time
    engine::Handle _repeat;
};

}  // namespace Controls
}  // namespace UI
