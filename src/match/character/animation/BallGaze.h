#pragma once

#include <glm/glm.hpp>

namespace engine {
class Animator;
}

/// Turns the head after the ball, and the shoulders too if it will fly past, while a body stands ready or gives up
/// straight ahead: other clips know where the ball is. Only the eye sees it. One per CharacterBody, which calls it from
/// the animator's IK pass.
class BallGaze {
public:
    void Follow(engine::Animator& animator);

private:
    float _turn = 0;  // degrees to the right of where the clip looks
    glm::vec3 _ballPlace;
};
