#pragma once

#include "engine/ui/UiComponent.h"
#include "engine/ui/animation/Tween.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/events/Handlers.h"
#include "engine/ui/files/Template.h"

namespace engine {

class Button;
class Dropdown;

/// The open list of a Dropdown. It covers the screen with something invisible, and keeps every pointer event that
/// lands there from the window below.
class DropdownList : public UiComponent,
                     public PressHandler,
                     public ClickHandler,
                     public DragHandler,
                     public WheelHandler,
                     public SelectionHandler,
                     public CancelHandler {
public:
    void Show(Dropdown& owner);
    /// Fades, deaf, and is then destroyed.
    void Vanish(float seconds);

    void OnPointerDown(const PointerEvent& pointer) override;
    void OnPointerClick(const PointerEvent&) override {}
    void OnWheel(const PointerEvent&) override {}
    void OnCancel() override;

    template <class V> static void Fields(V& v) {
        v("outside", &DropdownList::_outside);
        v("scroll", &DropdownList::_scroll);
        v("row", &DropdownList::_row);
    }

private:
    Button& AddRow(int index);
    void Choose(int index);
    void StayOnScreen();

    Ref<Dropdown> _owner;
    Ref<SceneObject> _outside;
    Ref<ScrollView> _scroll;
    Template _row;
    Tween _fade;
};

}  // namespace engine
