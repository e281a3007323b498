/*
 * Switches between on and off, asks the group before switching off, and slides the knob to match.
 */
#include "engine/ui/controls/Toggle.h"

namespace engine {
namespace {

constexpr float SlideSeconds = 0.15f;

}  // namespace

void Toggle::Set(bool on, bool notify) {
    if (on == _isOn || (!on && _group && !_group->MaySwitchOff(*this))) return;

    // Settled before the group is told, because listeners of other toggles may call Set on this
    // one again.
    _isOn = on;
    Show();
    if (_group) _group->OnSwitched(*this, notify);
    // A listener of another toggle may have switched this one back, and that has been told already.
    if (notify && _isOn == on) ValueChanged_E.Raise(on);
}

void Toggle::SetGroup(ToggleGroup* group) {
    if (_group) std::erase(_group->_toggles, this);
    _group = group;
    if (!group) return;
    std::erase(group->_toggles, nullptr);
    group->_toggles.push_back(this);
    if (_isOn) group->OnSwitched(*this, /*notify*/ true);
}

void Toggle::OnBound() {
    const SceneObject* parent = Object().Parent();
    // A group that is already set goes through SetGroup too, which enters the toggle in the
    // group's list.
    SetGroup(_group || !parent ? _group.Get() : parent->Get<ToggleGroup>());
    Show();
}

void Toggle::OnClick() {
    Set(!_isOn);
    Button::OnClick();
}

void Toggle::Show() {
    RefreshState();
    if (!_knob) return;
    // Starts from where the knob is now, so switching back halfway does not make it jump.
    _slide.Play(*this, SlideSeconds, Ease::Out, [this, from = _knob->AnchorMin().x](float progress) {
        const glm::vec2 anchor(Lerp(from, _isOn ? 1.0f : 0.0f, progress), 0.5f);
        _knob->SetAnchors(anchor, anchor);
    });
}

}  // namespace engine
