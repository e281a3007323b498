#pragma once

#include "engine/ui/UiComponent.h"
#include "ui/framework/animations/SpriteAnimation.h"

/// Lets the graphic beside it appear and vanish as the figures and marks of a score do: it is wiped away in a puff of
/// dust, and pops back in with another. The style "dust" brings the puffs.
class DustEffect : public engine::UiComponent {
public:
    template <class V> static void Fields(V& v) {
        v("hideEffectImage", &DustEffect::_hidePuff, engine::MayBeAbsent);
        v("showEffectImage", &DustEffect::_showPuff, engine::MayBeAbsent);
    }

protected:
    void Appear(bool immediately);
    void Vanish(bool immediately);

private:
    void Wipe(float from, float to, float seconds);

    engine::Ref<UI::Effects::SpriteAnimation> _hidePuff, _showPuff;
};
