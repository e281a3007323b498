#pragma once

#include "engine/ui/controls/Selectable.h"

namespace engine {

class Button : public Selectable, public ClickHandler, public SubmitHandler {
public:
    /// Raised by a primary release over the button, a submit or a simulated click, while it is shown and interactable.
    Event<> Clicked_E;

    void OnPointerClick(const PointerEvent& pointer) override;
    void OnSubmit() override;

    template <class V> static void Fields(V& v) {
        Selectable::Fields(v);
        v("click", &Button::Clicked_E);
    }

protected:
    virtual void OnClick() { Clicked_E.Raise(); }
};

}  // namespace engine
