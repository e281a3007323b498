#pragma once

#include "engine/scene/Component.h"

/// Moves the texture of its renderer sideways, without end.
class Sky_anim : public engine::Component {
public:
    float scrollSpeed = 0.5f;  // textures a second

    template <class V> static void Fields(V& v) { v("scrollSpeed", &Sky_anim::scrollSpeed); }

private:
    void OnFrame() override;
};
