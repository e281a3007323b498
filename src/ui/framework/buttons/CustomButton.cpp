#include "ui/framework/buttons/CustomButton.h"

#include "engine/ui/files/LayoutClass.h"

namespace UI {

const engine::LayoutClass<CustomButton> customButtonClass{"CustomButton"};

engine::Selectable* CustomButton::FindNeighbour(engine::MoveDirection direction) const {
    Selectable* neighbour = Button::FindNeighbour(direction);
    if (!UseDisabledNavigation || !neighbour || neighbour->IsActiveAndEnabled() || _isSearching) return neighbour;

    _isSearching = true;
    Selectable* beyond = neighbour->FindNeighbour(direction);
    _isSearching = false;
    return beyond && beyond->IsActiveAndEnabled() ? beyond : neighbour;
}

void CustomButton::OnStateTransition(engine::ControlState state, bool atOnce) {
    Button::OnStateTransition(state, atOnce);
    StateChanged.Raise();
}

}  // namespace UI
