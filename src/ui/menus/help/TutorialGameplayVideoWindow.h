#pragma once

#include "ui/framework/windows/UIWindow.h"

class VideoController;

namespace UI {

/// Shows a short film of a match over and over.
class TutorialGameplayVideoWindow : public UIWindow {
public:
    static TutorialGameplayVideoWindow& Show();

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_film", &TutorialGameplayVideoWindow::_film);
    }

private:
    engine::Ref<VideoController> _film;
};

}  // namespace UI
