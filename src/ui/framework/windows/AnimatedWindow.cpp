#include "ui/framework/windows/AnimatedWindow.h"

#include "engine/ui/animation/UiAnimator.h"
#include "engine/ui/files/LayoutClass.h"

namespace UI {

const engine::LayoutClass<AnimatedWindow> animatedWindowClass{"AnimatedWindow"};

engine::UiAnimator& AnimatedWindow::WindowAnimator() const {
    return *engine::Ref(Object().Get<engine::UiAnimator>());
}

void AnimatedWindow::InvokeOnShown() {
    IsShown = true;
    OnShown();
    CallOnShown();
}

void AnimatedWindow::AfterOpenInternal() {
    IsShown = false;
    WindowAnimator().SetTrigger("Show");
}

}  // namespace UI
