#pragma once

#include "ui/screens/main/MainScreen.h"

namespace Tutorial {

/// Hides the main screen's menu button while a talk stands in its corner, and shows it again.
inline void SetMenuCornerShown(bool isShown) {
    const auto* screen = Screens::MainScreen::Current();
    if (screen) screen->MenuButton().Object().Parent()->SetActive(isShown);
}

}  // namespace Tutorial
