#pragma once

#include "engine/ui/graphics/Text.h"

namespace engine {
class Gamepad;
}

namespace UI {

/// Tells for a while that a gamepad's buttons are not known, and which gamepad it is. The game ignores such a gamepad.
class UnknownGamepadLine : public engine::Component {
public:
    template <class V> static void Fields(V& v) { v("_text", &UnknownGamepadLine::_text); }

protected:
    void OnCreate() override;

private:
    void ShowFor(const engine::Gamepad& gamepad);

    engine::Ref<engine::Text> _text;
    engine::Handle _hiding;
};

}  // namespace UI
