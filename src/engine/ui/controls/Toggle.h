#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ToggleGroup.h"

namespace engine {

/// On or off: a switch, a tab, a row or a card that can be chosen.
class Toggle : public Button {
public:
    /// Once for every real change, also one by code.
    Event<bool> ValueChanged_E;

    bool IsOn() const { return _isOn; }
    /// Works while hidden. Switching off the last one of a group that needs one is refused.
    void Set(bool on, bool notify = true);

    /// In a layout it is the parent's, unless group="#Name" says otherwise.
    ToggleGroup* Group() const { return _group.Get(); }
    void SetGroup(ToggleGroup* group);

    void OnBound();

    template <class V> static void Fields(V& v) {
        Button::Fields(v);
        v("knob", &Toggle::_knob, MayBeAbsent);
        v("group", &Toggle::_group, MayBeAbsent);
        v("on", &Toggle::_isOn);
        v("change", &Toggle::ValueChanged_E);
    }

protected:
    void OnClick() override;
    bool LooksOn() const override { return _isOn; }

private:
    void Show();

    bool _isOn = false;
    Ref<ToggleGroup> _group;
    Ref<RectTransform> _knob;  // slides from the left edge of its parent to the right one
    Tween _slide;
};

}  // namespace engine
