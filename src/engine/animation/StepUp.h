#pragma once

#include "engine/animation/PlayingState.h"

namespace engine {

/// How a body is seen to walk the short way to where it has already been placed. ShownPose owns one while it lasts.
class StepUp {
public:
    /// `way` leads from where the body was last shown to its new place, in the frame of the new root; `from` is the
    /// pose that it had. The gait is a steered loop of the controller.
    StepUp(std::shared_ptr<const ControllerAsset> controller, const AnimatorState& gait, glm::vec3 way, Pose from);

    /// One physics step on. Turns the pose that the animator has into the one to show.
    void Advance(Pose& pose, bool isInAHurry);

    /// The share of the way that is still to go.
    float Left() const;
    bool HasArrived() const { return _progress >= 1; }

private:
    std::shared_ptr<const ControllerAsset> _controller;  // keeps the gait alive
    AnimatorParameters _parameters;
    PlayingState _gait;
    Pose _from;
    float _gaitSeconds;  // that cover the whole way
    float _seconds;
    float _progress = 0;
};

}  // namespace engine
