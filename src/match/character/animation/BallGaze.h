#pragma once

#include <glm/glm.hpp>

namespace engine {
class Animator;
}

/// Turns the head after the ball, and the shoulders too if it will fly past, while a body stands ready or gives up
/// straight ahead: other clips know where the ball is. Once a missed ball is gone, the shoulders sink. Only the eye
/// sees any of this. One per CharacterBody, which calls it from the animator's IK pass.
class BallGaze {
public:
    void Follow(engine::Animator& animator);

private:
    float _turn = 0;  // degrees to the right of where the clip looks
    glm::vec3 _ballPlace;
};
