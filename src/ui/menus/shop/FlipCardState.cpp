#include "ui/menus/shop/FlipCardState.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/animation/UiAnimator.h"

namespace UI::Shop {
namespace {

const engine::UiBehaviourClass<FlipCardState> flipCardStateClass{"FlipCardState"};
const engine::UiBehaviourClass<NormalCardState> normalCardStateClass{"NormalCardState"};

void SetOnTop(const engine::UiAnimator& animator, bool isOnTop) {
    if (auto* canvas = animator.Object().Get<engine::Canvas>()) canvas->SetOverridesSorting(isOnTop);
}

}  // namespace

void FlipCardState::OnEnter(engine::UiAnimator& animator) {
    BlockingState::OnEnter(animator);
    SetOnTop(animator, true);
}

void NormalCardState::OnEnter(engine::UiAnimator& animator) {
    SetOnTop(animator, false);
}

}  // namespace UI::Shop
