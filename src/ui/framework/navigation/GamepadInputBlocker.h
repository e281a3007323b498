#pragma once

#include "engine/scene/Component.h"
#include "ui/framework/navigation/IInputProcessor.h"

namespace UI {

/// While it is enabled, lower layers and the match get no gamepad input. The selected control still gets it.
class GamepadInputBlocker : public engine::Component, public IInputProcessor {
public:
    bool ProcessInput() override { return true; }
    bool OnlyHoldsBack() const override { return true; }

    template <class V> static void Fields(V& v) { v("blocker-layer", &GamepadInputBlocker::_gamepadInputPriopity); }

protected:
    void OnEnable() override;

private:
    int _gamepadInputPriopity = InputLayer::Screens;
};

}  // namespace UI
