#pragma once

#include "engine/scene/Component.h"

/// Draws once, too small and pale to be seen, what a match shows only later. Where processors draw, the first use of a
/// shader takes them up to a tenth of a second, which would be felt in a rally; here the loading screen hides it.
class EffectsRehearsal : public engine::Component {
public:
    static void AddTo(engine::SceneObject& club);

private:
    void OnFrame() override;

    int _frames = 0;
};
