#pragma once

#include <glm/glm.hpp>
#include <vector>

namespace engine {

/// How a stretch of a way is covered while u runs from 0 to 1.
enum class RootEasing {
    Linear,
    Smooth,  // 3u² − 2u³: from standing to standing
    Brake,   // 1 − (1 − u)²: from running to standing
    Push,    // u^1.5: from standing to running
};

/// The share of the way that is covered at u; u is clamped to 0..1.
float Eased(RootEasing easing, float u);

/// The way over the ground that a clip carries its root: the sum of its stretches, which may overlap in time.
struct RootPath {
    struct Stretch {
        float From = 0;  // clip seconds
        float To = 0;
        glm::vec2 Way;  // metres to the right and forwards
        RootEasing Easing = RootEasing::Smooth;
    };

    std::vector<Stretch> Stretches;

    /// Metres to the right of the start and ahead of it.
    glm::vec2 At(float clipSeconds) const;
};

}  // namespace engine
