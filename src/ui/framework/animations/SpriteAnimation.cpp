#include "ui/framework/animations/SpriteAnimation.h"

#include "engine/scene/Clock.h"
#include "engine/ui/files/LayoutClass.h"

namespace UI::Effects {

const engine::LayoutClass<SpriteAnimation> spriteAnimationClass{"SpriteAnimation"};

void SpriteAnimation::StartAnimation() {
    if (_sprites.empty()) {
        while (const engine::UiSprite sprite = engine::UiSprite::Named(_prefix + std::to_string(_sprites.size())))
            _sprites.push_back(sprite);
    }
    if (_sprites.empty()) return;

    _currentSpriteId = 0;
    Target().SetSprite(_sprites.front());
    Target().SetEnabled(true);
}

void SpriteAnimation::OnFrame() {
    if (_sprites.empty() || !Target().IsEnabled()) return;

    _currentSpriteId += engine::Time().RealDelta() * _framesPerSecond;
    const std::size_t frame = std::min(static_cast<std::size_t>(_currentSpriteId), _sprites.size() - 1);
    Target().SetSprite(_sprites[frame]);
    if (frame == _sprites.size() - 1) StopAnimation();
}

}  // namespace UI::Effects
