#pragma once

#include "core/types/TutorialMatchMode.h"
#include "ui/framework/windows/UIWindow.h"

namespace UI::Tutorial {

/// Asks whether the player would rather tap or swipe. The answer is kept in the profile.
class TutorialTapSwipeWindow : public UIWindow {
public:
    static TutorialTapSwipeWindow& Show();

    bool IsTutorialWindow() const override { return true; }

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("OnTapClicked", &TutorialTapSwipeWindow::OnTapClicked);
        v("OnSwipeClicked", &TutorialTapSwipeWindow::OnSwipeClicked);
    }

private:
    void OnTapClicked() { Choose(TutorialMatchMode::Tap); }
    void OnSwipeClicked() { Choose(TutorialMatchMode::Swipe); }
    void Choose(TutorialMatchMode mode);
};

}  // namespace UI::Tutorial
