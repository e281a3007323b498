#pragma once

#include "engine/ui/controls/Selectable.h"

/// Plays the game's click as soon as the button beside it is pressed: for a button whose style has no sound.
class ButtonClickSfx : public engine::Component, public engine::PressHandler {
public:
    engine::Selectable& Target() const { return *engine::Ref(Object().Get<engine::Selectable>()); }

    void OnPointerDown(const engine::PointerEvent& pointer) override;
};

/// Plays the same click for a toggle.
class ToggleSfx : public ButtonClickSfx {};
