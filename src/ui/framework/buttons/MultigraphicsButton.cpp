/*
 * The button's own transition runs first, then each AttachedGraphicTransition found in its
 * children supplies its tint for the same state, so one state change recolours several graphics.
 */
#include "ui/framework/buttons/MultigraphicsButton.h"

#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/graphics/Graphic.h"

namespace UI::Controls {

const engine::LayoutClass<AttachedGraphicTransition> attachedGraphicTransitionClass{"AttachedGraphicTransition"};
const engine::LayoutClass<MultigraphicsButton> multigraphicsButtonClass{"MultigraphicsButton"};

void MultigraphicsButton::OnStateTransition(engine::ControlState state, bool atOnce) {
    Button::OnStateTransition(state, atOnce);
    for (const auto* attached : Object().GetAllInChildren<AttachedGraphicTransition>()) {
        // A transition on an object without a Graphic is skipped, and atOnce replaces its own fade
        // time with 0.
        if (auto* graphic = attached->Object().Get<engine::Graphic>())
            graphic->CrossFade(attached->Colors.Of(state), atOnce ? 0 : attached->Colors.FadeSeconds);
    }
}

}  // namespace UI::Controls
