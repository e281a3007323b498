#include "ui/menus/help/VideoController.h"

#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/files/LayoutClass.h"

const engine::LayoutClass<VideoController> videoControllerClass{"VideoController"};

void VideoController::Rewind() {
    _time = 0;
    ShowFrame(0);
}

void VideoController::ShowFrame(int index) {
    _frameIndex = index;
    if (index < _frameCount)
        Object().Get<engine::Image>()->SetSprite(engine::UiSprite::Named("ui/clip/" + std::to_string(index)));
}

void VideoController::OnFrame() {
    if (!_isPlaying || _frameCount == 0) return;

    _time += engine::Time().RealDelta();
    const int steps = static_cast<int>(_time * _framesPerSecond);
    if (steps == 0) return;

    _time -= static_cast<float>(steps) / _framesPerSecond;
    ShowFrame((_frameIndex + steps) % _frameCount);
}
