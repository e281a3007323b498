#include "presentation/club/people/ActivityStateBehaviour.h"

#include "core/runtime/AutobugAssertation.h"
#include "engine/animation/Animator.h"
#include "engine/scene/SceneObject.h"
#include "presentation/club/people/ClubAnimationEventSystem.h"

void ActivityStateBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&, int) {
    _eventSystem = animator.Object().Get<ClubAnimationEventSystem>();
    AutobugAssertation::IsNotNull(_eventSystem.Get(), "ClubAnimationSystem not assigned");
    _eventSystem->CurrentState = this;
}

void ActivityStateBehaviour::Resign() {
    if (_eventSystem && _eventSystem->CurrentState == this) _eventSystem->CurrentState = nullptr;
}
