#pragma once

#include "engine/ui/controls/Button.h"

namespace UI::Controls {

/// The tints that a graphic of a MultigraphicsButton has in the button's states.
class AttachedGraphicTransition : public engine::Component {
public:
    engine::StateTints Colors;

    template <class V> static void Fields(V& v) {
        v("normal-tint", &AttachedGraphicTransition::SetTint<&engine::StateTints::Normal>);
        v("highlighted-tint", &AttachedGraphicTransition::SetTint<&engine::StateTints::Highlighted>);
        v("pressed-tint", &AttachedGraphicTransition::SetTint<&engine::StateTints::Pressed>);
        v("disabled-tint", &AttachedGraphicTransition::SetTint<&engine::StateTints::Disabled>);
    }

private:
    template <engine::Color engine::StateTints::*Member> void SetTint(engine::Color tint) { Colors.*Member = tint; }
};

/// A button whose state colours all the graphics below it that have an AttachedGraphicTransition, each in its own way.
class MultigraphicsButton : public engine::Button {
protected:
    void OnStateTransition(engine::ControlState state, bool atOnce) override;
};

}  // namespace UI::Controls
