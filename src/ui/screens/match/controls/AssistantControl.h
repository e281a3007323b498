#pragma once

#include "engine/ui/RectTransform.h"
#include "engine/ui/animation/UiAnimator.h"
#include "engine/ui/controls/Toggle.h"

struct GoalEventArgs;

namespace UI::Match {

/// Switches the coach's hints in a training match on and off. While they are off, it blinks after a point that the
/// hints might have saved.
class AssistantControl : public engine::Component {
public:
    /// The frame that lessons light up.
    engine::SceneObject& Highlight() const { return _highlight->Object(); }

    template <class V> static void Fields(V& v) {
        v("_toggle", &AssistantControl::_toggle);
        v("_highlight", &AssistantControl::_highlight);
        v("OnToggleChanged", &AssistantControl::OnToggleChanged);
    }

protected:
    void OnEnable() override;

private:
    void OnToggleChanged(bool isOn);
    void OnGoal(const GoalEventArgs& goal);
    void SetBlinking(bool isBlinking) const;

    engine::Ref<engine::Toggle> _toggle;
    engine::Ref<engine::RectTransform> _highlight;
};

}  // namespace UI::Match
