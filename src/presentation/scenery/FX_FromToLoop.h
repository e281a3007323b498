#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/Component.h"

/// Moves its object from one place to another, and back or once more.
class FX_FromToLoop : public engine::Component {
public:
    float speed = 0.1f;  // metres a second
    glm::vec3 startPos{0}, finishPos{10};
    /// It returns the way it came; otherwise it starts again at the beginning.
    bool PingPong = true;
    /// It faces the way it goes.
    bool lookAt = true;
    bool fwd = true;

    template <class V> static void Fields(V& v) {
        v("speed", &FX_FromToLoop::speed);
        v("startPos", &FX_FromToLoop::startPos);
        v("finishPos", &FX_FromToLoop::finishPos);
        v("PingPong", &FX_FromToLoop::PingPong);
        v("lookAt", &FX_FromToLoop::lookAt);
        v("fwd", &FX_FromToLoop::fwd);
    }

protected:
    void OnStart() override { Transform().SetPosition(startPos); }

private:
    void OnFrame() override;
};
