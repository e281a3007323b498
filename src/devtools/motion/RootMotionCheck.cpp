#include "devtools/motion/RootMotionCheck.h"

#include "engine/animation/Animator.h"
#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "match/character/model/CharacterBody.h"

namespace {

/// The body's own listener moves it and uses up the extra speed, so this one must run before.
constexpr int BeforeTheBody = -1;

}  // namespace

RootMotionCheck::RootMotionCheck(CharacterBody& body)
    : _body(body),
      _expectedPosition(Position()),
      _rootMotion(body.Animator().OnRootMotion.Connect(this, &RootMotionCheck::OnRootMotion, BeforeTheBody)) {}

glm::vec3 RootMotionCheck::Position() const {
    return _body.Transform().Position();
}

void RootMotionCheck::OnRootMotion() {
    const engine::Animator& animator = _body.Animator();
    if (!animator.ApplyRootMotion) return;

    _expectedPosition += animator.RootPosition() - Position();
    _expectedPosition += _body.IKExecutor().ExtraVelocity(animator) * engine::Clock::Step;
}

glm::vec3 RootMotionCheck::TakeUnexplainedWay() {
    return engine::Flat(Position() - std::exchange(_expectedPosition, Position()));
}
