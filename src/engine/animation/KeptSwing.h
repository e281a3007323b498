#pragma once

#include <optional>
#include <vector>

#include "engine/animation/Skeleton.h"

namespace engine {

/// How a swing is seen that nobody has asked for: hips, trunk and arms wait with the racket taken back, while the legs
/// go on and the head turns after the ball. ShownPose owns one.
class KeptSwing {
public:
    /// To be called in every step in which the swing waits. `ball` is its place in the world. Once nobody calls it any
    /// more, the arms sink, and then do what the animator does.
    void KeepBack(glm::vec3 ball) { _ball = ball; }

    /// Somebody asks for the stroke after all: what has been kept back is seen to happen until the ball is there.
    void GoOn(float secondsToBall);

    /// One physics step on. Turns the pose that the animator has into the one to show.
    void Advance(Pose& pose, const Skeleton& skeleton, const Placement& root);

    /// From 0, while the swing is kept back, to 1.
    float SeenShare() const;

private:
    void Sink(Pose& pose, const Skeleton& skeleton);
    void LookAfterBall(Pose& pose, const Skeleton& skeleton, const Placement& root);

    std::optional<glm::vec3> _ball;  // in this step
    std::vector<Pose> _kept;         // from the one that is seen to the present one; empty if nothing is kept back
    float _stepsBehind = 0;
    float _stepsToCatchUp = 0;  // when the stroke was asked for
    float _catchingUp = 0;      // steps in each step from then on
    float _secondsOfSinking = 0;
    float _headTurn = 0;  // degrees
    Pose _lastShown;
};

}  // namespace engine
