#include "ui/menus/rewards/AnimatedRewardView.h"

#include "engine/base/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/animation/UiAnimator.h"
#include "engine/ui/controls/UiSound.h"
#include "engine/ui/files/LayoutClass.h"

namespace UI {

const engine::LayoutClass<AnimatedRewardView> animatedRewardViewClass{"AnimatedRewardView"};

void AnimatedRewardView::Prepare(std::int32_t amount) {
    Object().SetActive(amount > 0);
    SetValue(amount);
    Hide();
}

void AnimatedRewardView::SetValue(std::int32_t value) const {
    _label->Set(engine::Format("+{0}", value));
}

engine::RealSeconds AnimatedRewardView::Animate() const {
    Show();
    Object().Get<engine::UiAnimator>()->SetTrigger("Animate");
    engine::UiSound::Play(_sound);
    return {1};
}

void AnimatedRewardView::SetSeen(bool isSeen) const {
    Object().Get<engine::CanvasGroup>()->Opacity = isSeen ? 1 : 0;
}

}  // namespace UI
