#pragma once

#include "ui/framework/windows/UIWindow.h"

namespace engine {
class UiAnimator;
}

namespace UI {

/// A window that counts as shown only when its animator has played the state behind the trigger "Show"; until then no
/// input is taken. Its layout's root is <AnimatedWindow>, or has an animator with the behaviour "WindowOpening".
class AnimatedWindow : public UIWindow {
public:
    engine::UiAnimator& WindowAnimator() const;

    void InvokeOnShown();

protected:
    void AfterOpenInternal() override;
};

}  // namespace UI
