#pragma once

#include "engine/scene/Component.h"

/// Turns the sky, in jumps that are too small to be seen.
class CloudsRotator : public engine::Component {
public:
    /// For developers: whether any sky turns, and the seconds between two jumps.
    static inline bool globalOn = true;
    static inline float globalFps = 0.04f;

    float speed = 10;  // hundredths of a degree a second

    template <class V> static void Fields(V& v) { v("speed", &CloudsRotator::speed); }

protected:
    void OnStart() override;

private:
    void OnFrame() override;

    float _timer = 0;
};
