#pragma once

#include <glm/vec2.hpp>

#include "engine/scene/Component.h"

/// Moves the texture of its renderer in any direction, in small jumps.
class FX_TextureScroll : public engine::Component {
public:
    /// For developers: whether any of them moves, and the seconds between two jumps.
    static inline bool globalOn = true;
    static inline float globalFps = 0.04f;

    glm::vec2 speed{0};  // textures a second

    template <class V> static void Fields(V& v) { v("speed", &FX_TextureScroll::speed); }

private:
    void OnFrame() override;

    float _timer = 0;
};
