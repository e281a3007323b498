#pragma once

#include "engine/scene/Component.h"
#include "ui/framework/navigation/IInputProcessor.h"

namespace UI {

/// Stands in a window whose main button commits the player to something. Whoever presses Return or the gamepad's A
/// again and again, for what was there before, must not press that button too: the window gets these keys only after
/// the player has had the time to see it, and has paused.
class HastyKeys : public engine::Component, public IInputProcessor {
public:
    /// To be called when the button has appeared.
    void Hold();

    bool ProcessInput() override;

private:
    double _heldUntil = 0;  // in real time
};

}  // namespace UI
