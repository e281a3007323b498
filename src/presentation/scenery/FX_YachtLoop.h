#pragma once

#include "engine/scene/Component.h"

/// Lets its object cruise to the right, again and again.
class FX_YachtLoop : public engine::Component {
public:
    float speed = 0.1f;  // metres in a sixtieth of a second
    float startX = -123.63f, finishX = 101.7f;

    template <class V> static void Fields(V& v) {
        v("speed", &FX_YachtLoop::speed);
        v("startX", &FX_YachtLoop::startX);
        v("finishX", &FX_YachtLoop::finishX);
    }

protected:
    void OnStart() override;

private:
    void OnFrame() override;
    void SetX(float x);
};
