#include "ui/menus/help/TutorialGameplayVideoWindow.h"

#include "engine/scene/Clock.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/windows/UIManager.h"

namespace UI {

const engine::LayoutClass<TutorialGameplayVideoWindow> tutorialGameplayVideoWindowClass{"TutorialGameplayVideoWindow"};

TutorialGameplayVideoWindow& TutorialGameplayVideoWindow::Show() {
    auto& window = UIManager::Open<TutorialGameplayVideoWindow>("TutorialGameplayVideoWindow", /*closeOthers*/ false);
    window._time = 0;
    window.ShowFrame(0);
    return window;
}

void TutorialGameplayVideoWindow::ShowFrame(int index) {
    _frameIndex = index;
    if (index < _frameCount) _gameplayImage->SetSprite(engine::UiSprite::Named("ui/clip/" + std::to_string(index)));
}

void TutorialGameplayVideoWindow::OnFrame() {
    if (_frameCount == 0) return;

    _time += engine::Time().RealDelta();
    const int steps = static_cast<int>(_time * _framesPerSecond);
    if (steps == 0) return;

    _time -= static_cast<float>(steps) / _framesPerSecond;
    ShowFrame((_frameIndex + steps) % _frameCount);
}

}  // namespace UI
