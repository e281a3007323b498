#pragma once

#include <glm/vec2.hpp>

#include "engine/scene/Component.h"

/// Moves the texture of its renderer in any direction, from a chosen start.
class TextureOffsetAnimator : public engine::Component {
public:
    glm::vec2 startOffset{0};
    glm::vec2 speed{2};  // textures a second

    glm::vec2 offset{0};  // the current one

    template <class V> static void Fields(V& v) {
        v("startOffset", &TextureOffsetAnimator::startOffset);
        v("speed", &TextureOffsetAnimator::speed);
    }

protected:
    void OnStart() override { offset = startOffset; }

private:
    void OnFrame() override;
    void OnLateFrame() override;
};
