#include "ui/framework/buttons/HoldButtons.h"

#include "engine/scene/Clock.h"
#include "engine/ui/files/LayoutClass.h"

namespace UI {

const engine::LayoutClass<HoldButton> holdButtonClass{"HoldButton"};
const engine::LayoutClass<Controls::TapAndHoldButton> tapAndHoldButtonClass{"TapAndHoldButton"};

void HoldButton::OnPointerDown(const engine::PointerEvent&) {
    _pressedTime = engine::Time().Real();
}

void HoldButton::OnFrame() {
    if (!_pressedTime || engine::Time().Real() - *_pressedTime < _holdTime) return;

    _pressedTime.reset();
    Held.Raise();
}

namespace Controls {

void TapAndHoldButton::OnPointerDown(const engine::PointerEvent& pointer) {
    CustomButton::OnPointerDown(pointer);
    _repeat.Stop();
    if (pointer.IsPrimary() && CanAct()) _repeat = Start(Repeat());
}

void TapAndHoldButton::OnPointerUp(const engine::PointerEvent& pointer) {
    _repeat.Stop();
    CustomButton::OnPointerUp(pointer);
}

void TapAndHoldButton::OnPointerExit(const engine::PointerEvent& pointer) {
    _repeat.Stop();
    CustomButton::OnPointerExit(pointer);
}

engine::Routine TapAndHoldButton::Repeat() {
    co_await engine::RealSeconds{_activationTime};

    const double firstClickTime = engine::Time().Real();
    while (CanAct()) {
        const double held = engine::Time().Real() - firstClickTime;
        const int burst = held > 2 * _accelerationTime ? 100 : held > _accelerationTime ? 10 : 1;
        for (int click = 0; click < burst && CanAct(); ++click) OnClick();
        co_await engine::RealSeconds{engine::Max(_clickInterval, 0.001f)};
    }
}

}  // namespace Controls
}  // namespace UI
