#pragma once

#include "engine/ui/controls/Button.h"
#include "ui/framework/buttons/ICustomSelectable.h"

namespace UI {

/// A button that reports every change of its look. With UseDisabledNavigation, a move to a hidden neighbour goes on to
/// the one behind it.
class CustomButton : public engine::Button, public Controls::ICustomSelectable {
public:
    bool UseDisabledNavigation = false;

    bool Interactable() const override { return OwnInteractable(); }
    engine::Selectable* FindNeighbour(engine::MoveDirection direction) const override;

    template <class V> static void Fields(V& v) {
        Button::Fields(v);
        v("use-disabled-navigation", &CustomButton::UseDisabledNavigation);
    }

protected:
    void OnStateTransition(engine::ControlState state, bool atOnce) override;

private:
    mutable bool _isSearching = false;  // a ring of hidden buttons would otherwise be walked for ever
};

}  // namespace UI
