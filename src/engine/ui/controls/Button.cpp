#include "engine/ui/controls/Button.h"

namespace engine {

void Button::OnPointerClick(const PointerEvent& pointer) {
    if (!pointer.IsPrimary() || !CanAct()) return;
    PlayClickSound();
    OnClick();
}

void Button::OnSubmit() {
    if (!CanAct()) return;
    ShowPressedBriefly();
    PlayClickSound();
    OnClick();
}

}  // namespace engine
