#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Component.h"

/// Spins its object about its own axes, on game time.
class GeneralRotator : public engine::Component {
public:
    /// How much of the speed goes to the x, the y and the z axis.
    glm::vec3 Direction = engine::Direction::Up;
    /// Degrees per second.
    float Speed = 0;

private:
    void OnFrame() override {
        const glm::quat turn = engine::Euler(Direction * Speed * engine::Time().GameDelta());
        Transform().SetLocalRotation(engine::Normalize(Transform().LocalRotation() * turn));
    }
};
