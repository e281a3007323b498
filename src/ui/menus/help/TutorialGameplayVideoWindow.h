#pragma once

#include "engine/ui/graphics/Image.h"
#include "ui/framework/windows/UIWindow.h"

namespace UI {

/// Shows over and over a short clip of a match: frames="40" pictures of assets/ui/clip, which art/ui/clip.sh makes.
class TutorialGameplayVideoWindow : public UIWindow {
public:
    static TutorialGameplayVideoWindow& Show();

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_gameplayImage", &TutorialGameplayVideoWindow::_gameplayImage);
        v("frames", &TutorialGameplayVideoWindow::_frameCount);
        v("frames-per-second", &TutorialGameplayVideoWindow::_framesPerSecond);
    }

private:
    void OnFrame() override;
    /// Reads it only now, so that the window opens at once.
    void ShowFrame(int index);

    engine::Ref<engine::Image> _gameplayImage;
    float _framesPerSecond = 10;
    int _frameCount = 0, _frameIndex = 0;
    float _time = 0;  // since this picture came; real seconds
};

}  // namespace UI
