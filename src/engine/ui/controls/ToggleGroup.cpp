#include "engine/ui/controls/ToggleGroup.h"

#include <algorithm>

#include "engine/ui/controls/Toggle.h"

namespace engine {
namespace {

constexpr float MarkerSlideSeconds = 0.15f;

}  // namespace

Toggle* ToggleGroup::Chosen() const {
    const auto chosen =
        std::ranges::find_if(_toggles, [](const Ref<Toggle>& toggle) { return toggle && toggle->IsOn(); });
    return chosen == _toggles.end() ? nullptr : chosen->Get();
}

bool ToggleGroup::MaySwitchOff(const Toggle& toggle) const {
    return MayBeAllOff || std::ranges::any_of(_toggles, [&](const Ref<Toggle>& other) {
               return other && other.Get() != &toggle && other->IsOn();
           });
}

void ToggleGroup::OnSwitched(const Toggle& toggle, bool notify) {
    if (_marker) {
        _markerFrom = _markerAt;
        _slide.Play(*this, _markerAt.IsEmpty() ? 0 : MarkerSlideSeconds, Ease::Out, [this](float progress) {
            _slideProgress = progress;
            Rectangle().SetLayoutDirty();
        });
    }
    for (const Ref<Toggle>& other : std::vector(_toggles)) {
        if (toggle.IsOn() && other && other.Get() != &toggle) other->Set(false, notify);
    }
}

void ToggleGroup::Arrange(Axis axis) {
    if (!_marker) return;

    const Toggle* chosen = Chosen();
    const bool isShown = chosen && chosen->Object().IsActive();
    _marker->StateTint.a = isShown ? 1 : 0;
    if (!isShown) return;

    const RectTransform& target = chosen->Rectangle();
    if (axis == Axis::X) {
        _markerAt.X = Lerp(_markerFrom.X, target.OffsetMin().x, _slideProgress);
        _markerAt.Width = Lerp(_markerFrom.Width, target.Size().x, _slideProgress);
        _marker->Place(axis, _markerAt.X, _markerAt.Width);
    } else {
        _markerAt.Y = Lerp(_markerFrom.Y, -target.OffsetMax().y, _slideProgress);
        _markerAt.Height = Lerp(_markerFrom.Height, target.Size().y, _slideProgress);
        _marker->Place(axis, _markerAt.Y, _markerAt.Height);
    }
}

}  // namespace engine
