#pragma once

#include "engine/scene/Component.h"

/// On the object of a racket: the handle's end at its origin, the head along +y, the strings facing z.
class Racket : public engine::Component {
public:
    /// The same in all rackets, because every swing is measured to it.
    static constexpr glm::vec3 LocalCenter{0, 0.5f, 0};

    /// The point of the strings that meets the ball, in the world.
    glm::vec3 RacketCenter() const { return Transform().TransformPoint(LocalCenter); }
};
