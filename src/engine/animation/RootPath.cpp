#include "engine/animation/RootPath.h"

#include <cmath>

namespace engine {

float Eased(RootEasing easing, float u) {
    if (!(u > 0)) return 0;
    if (u >= 1) return 1;

    switch (easing) {
        case RootEasing::Linear: return u;
        case RootEasing::Smooth: return u * u * (3 - 2 * u);
        case RootEasing::Brake: return 1 - (1 - u) * (1 - u);
        case RootEasing::Push: return u * std::sqrt(u);
    }
    return u;
}

glm::vec2 RootPath::At(float clipSeconds) const {
    glm::vec2 place;
    for (const Stretch& stretch : Stretches) {
        place += stretch.Way * Eased(stretch.Easing, (clipSeconds - stretch.From) / (stretch.To - stretch.From));
    }
    return place;
}

}  // namespace engine
