#include "ui/framework/widgets/StackedBar.h"

#include "engine/ui/files/LayoutClass.h"

namespace UI::Controls {

const engine::LayoutClass<StackedBar> stackedBarClass{"StackedBar"};

/// The parts are drawn over each other, and each begins at the left edge: its length includes the parts before it.
void StackedBar::Set(float level, float pending, float bonus) {
    _level->SetFillAmount(level);
    _pending->SetFillAmount(pending > 0 ? level + pending : 0);
    _bonus->SetFillAmount(bonus > 0 ? level + pending + bonus : 0);
}

}  // namespace UI::Controls
