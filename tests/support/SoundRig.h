#pragma once

#include <glm/glm.hpp>

#include "support/TestRig.h"

/// Gives a rig's engine a sound device that plays into memory, and two ears for it.
class SoundRig {
public:
    explicit SoundRig(engine::TestRig& rig);

    /// Runs frames for this long. The effective value of what was played: x on the left, y on the right.
    glm::vec2 Listen(double seconds);
    bool Hears(double seconds) { return glm::length(Listen(seconds)) > 1e-4f; }

private:
    engine::TestRig& _rig;
};
