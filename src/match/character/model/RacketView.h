#pragma once

#include "engine/scene/Component.h"

namespace engine {
class TrailRenderer;
}

/// Lets a racket's strokes be read from across the net: where it is small in the picture it is drawn larger, and a pale
/// arc follows its head while it swings. On the object of a racket; no rule sees any of it.
class RacketView : public engine::Component {
public:
    /// After the body's pose is known, and before the arc is drawn.
    int Order() const override { return engine::order::Projections; }

protected:
    void OnCreate() override;

private:
    void OnLateFrame() override;
    float ShareOfSwing();

    engine::TrailRenderer* _arc = nullptr;  // on a child, at the middle of the strings
    glm::vec3 _lastHead;                    // where that was shown last
};
