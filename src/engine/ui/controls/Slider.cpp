/*
 * Turns presses, drags and sideways moves into a value within a range, all through Set, which
 * limits it, redraws handle and filling, and raises the event only for a real change.
 */
#include "engine/ui/controls/Slider.h"

#include "engine/ui/controls/UiSound.h"

namespace engine {
namespace {

constexpr float StepsPerRange = 10;  // for a gamepad

}  // namespace

void Slider::Set(float value, bool notify) {
    value = Clamp(_isWholeNumbers ? RoundHalfEven(value) : value, _min, _max);
    if (std::isnan(value) || std::exchange(_value, value) == value) return;
    Show();
    if (notify) ValueChanged_E.Raise(value);
}

void Slider::SetRange(glm::vec2 range) {
    _min = range.x;
    _max = range.y;
    Set(_value);
    // Set returns early if the value still fits, yet its place changes: 0.5 is the middle of 0 to
    // 1 but a quarter of 0 to 2.
    Show();
}

void Slider::Show() {
    const float fraction = InverseLerp(_min, _max, _value);
    if (Handle()) Handle()->SetAnchors({fraction, 0.5f}, {fraction, 0.5f});

    // The filling ends under the middle of the handle.
    const float width = Rectangle().Size().x;
    const float handle = Handle() && width > 0 ? Handle()->Size().x / width : 0;
    // A handle of 20 on a width of 200 is 0.1, so the filling runs from 0.05 to 0.95.
    if (_filling) _filling->SetFillAmount(fraction * (1 - handle) + handle / 2);
}

void Slider::OnPointerDown(const PointerEvent& pointer) {
    Selectable::OnPointerDown(pointer);
    OnDrag(pointer);
}

void Slider::OnDrag(const PointerEvent& pointer) {
    if (!pointer.IsPrimary() || !CanAct()) return;
    const RectTransform& track = Handle() ? *Handle()->Parent() : Rectangle();
    const Rect area = track.LocalRect();
    Set(Lerp(_min, _max, InverseLerp(area.X, area.Max().x, track.ScreenToLocal(pointer.Screen).x)));
}

void Slider::OnMove(MoveDirection direction) {
    const bool isSideways = direction == MoveDirection::Left || direction == MoveDirection::Right;
    if (!isSideways || !CanAct()) return Selectable::OnMove(direction);

    const float before = _value;
    // Whole numbers need at least 1: a tenth of 0 to 5 is 0.5, and 2.5 would round back to 2.
    const float step = Max((_max - _min) / StepsPerRange, _isWholeNumbers ? 1 : 0);
    Set(_value + (direction == MoveDirection::Right ? step : -step));
    if (_value != before) UiSound::Play(_stepSound);
}

}  // namespace engine
