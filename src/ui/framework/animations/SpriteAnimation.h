#pragma once

#include <string>
#include <vector>

#include "engine/ui/graphics/Image.h"

namespace UI::Effects {

/// Plays numbered pictures once in the image beside it, on real time: frames="ui/dust/show_". The image is hidden
/// before and after, and as soon as the last picture is reached.
class SpriteAnimation : public engine::Component {
public:
    void StartAnimation();
    void StopAnimation() const { Target().SetEnabled(false); }

    template <class V> static void Fields(V& v) {
        v("frames", &SpriteAnimation::_prefix);
        v("frames-per-second", &SpriteAnimation::_framesPerSecond);
    }

protected:
    void OnEnable() override { StopAnimation(); }

private:
    void OnFrame() override;
    engine::Image& Target() const { return *engine::Ref(Object().Get<engine::Image>()); }

    std::string _prefix;
    float _framesPerSecond = 16;
    std::vector<engine::UiSprite> _sprites;  // loaded when the animation first plays
    float _currentSpriteId = 0;
};

}  // namespace UI::Effects
