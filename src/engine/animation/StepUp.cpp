#include "engine/animation/StepUp.h"

#include "engine/math/Math.h"
#include "engine/scene/Clock.h"

namespace engine {
namespace {

constexpr float SecondsToStartAndStop = 0.45f;
constexpr float StepUpSpeed = 2.4f;  // metres per second
constexpr float Hurry = 1.4f;

// Shares of the time: the gait has taken over from the old pose, and starts to give way to the new one.
constexpr float InStride = 0.3f, Settling = 0.55f;

}  // namespace

StepUp::StepUp(std::shared_ptr<const ControllerAsset> controller, const AnimatorState& gait, glm::vec3 way, Pose from)
    : _controller(std::move(controller)),
      _gait(gait, _parameters),
      _from(from),
      _seconds(SecondsToStartAndStop + glm::length(way) / StepUpSpeed) {
    const Motion& motion = gait.Motions.front();
    const float direction = Repeat(SignedAngle(Direction::Forward, way, Direction::Up) / 360, 1);
    _gaitSeconds = glm::length(way) / motion.Stride(direction);

    _parameters.Reset(_controller->Parameters);
    _parameters.Set(motion.Steering.value(), direction);
    _gait.Steer(_parameters, 0);
}

float StepUp::Left() const {
    return SmoothStep(1, 0, _progress);
}

void StepUp::Advance(Pose& pose, bool isInAHurry) {
    const float leftBefore = Left();
    _progress += Clock::Step / _seconds * (isInAHurry ? Hurry : 1);
    // The legs go by the way covered, not by the time, so the feet do not slide.
    _gait.Advance(_parameters, (leftBefore - Left()) * _gaitSeconds);

    PoseMixer stride;
    _gait.AddTo(stride, 1);
    const Pose walking = Mix(_from, stride.Mixture(), SmoothStep(0, 1, _progress / InStride));
    pose = Mix(walking, pose, SmoothStep(0, 1, InverseLerp(Settling, 1, _progress)));
}

}  // namespace engine
