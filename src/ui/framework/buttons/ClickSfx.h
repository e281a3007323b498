#pragma once

#include "engine/ui/controls/Selectable.h"

/// Makes the game's click as soon as the button beside it is pressed: for one whose style has no sound.
class ButtonClickSfx : public engine::Component, public engine::PressHandler {
public:
    engine::Selectable& Target() const { return *engine::Ref(Object().Get<engine::Selectable>()); }

    void OnPointerDown(const engine::PointerEvent& pointer) override;
};

/// The same beside a toggle.
class ToggleSfx : public ButtonClickSfx {};
