#include "ui/framework/blocking/BlockingStates.h"

#include "engine/ui/animation/UiAnimator.h"
#include "ui/framework/windows/AnimatedWindow.h"

namespace UI {

const engine::UiBehaviourClass<WindowOpening> windowOpeningClass{"WindowOpening"};
const engine::UiBehaviourClass<FlipCard> flipCardClass{"FlipCard"};
const engine::UiBehaviourClass<WindowClosing> windowClosingClass{"WindowClosing"};
const engine::UiBehaviourClass<BlockScreen> blockScreenClass{"BlockScreen"};

void BlockingState::OnEnter(engine::UiAnimator& animator) {
    _blocker.emplace(Reason(animator.Object().Name));
}

void BlockingState::OnUpdate(engine::UiAnimator& animator, float normalizedTime) {
    if (normalizedTime < 1 || !_blocker) return;

    _blocker.reset();
    OnPlayed(animator);
}

void WindowOpening::OnPlayed(engine::UiAnimator& animator) {
    if (auto* window = animator.Object().Get<AnimatedWindow>()) window->InvokeOnShown();
}

}  // namespace UI
