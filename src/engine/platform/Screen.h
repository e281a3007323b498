#pragma once

#include <glm/glm.hpp>
#include <optional>

#include "engine/base/Event.h"

namespace engine {

/// What the game draws on, in drawable pixels from the lower left. The window writes it; without one it is
/// 1280 x 720 until a test says otherwise.
class Screen {
public:
    struct Area {
        glm::ivec2 Corner, Size;
    };

    /// The size or the safe area has changed; raised before the frame's layout.
    static inline Event<> Changed_E;

    static glm::ivec2 Size();
    static float Aspect() { return static_cast<float>(Size().x) / static_cast<float>(Size().y); }
    static void SetSize(glm::ivec2 size);

    /// The density in dots per inch; 0 when unknown or implausible.
    static float Density();
    static void SetDensity(float dotsPerInch);

    /// What no notch or rounded corner hides; the whole screen unless set.
    static Area SafeArea();
    static void SetSafeArea(std::optional<Area> area);
};

}  // namespace engine
