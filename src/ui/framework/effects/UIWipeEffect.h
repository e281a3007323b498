#pragma once

#include "ui/framework/effects/MaterialEffects.h"

/// Shows the image or the label beside it from its left edge up to a level from 0 to 1, on real time.
class UIWipeEffect : public UI::Effects::MaterialEffect {
public:
    void StartAnimation(float startLevel, float endLevel, float time);
    void StopAnimation(float endLevel) { StartAnimation(endLevel, endLevel, /*time*/ 0); }
    /// Stops the animation; the picture stays at the level that it has reached.
    void OnEndAnimation() { _wipe.Stop(); }
    void SetFill(float level);
    /// The width of the soft edge, as a share of the screen's.
    void SetThreshold(float width) { _threshold = width; }

    const engine::Material& targetMaterial() const { return *_material; }
    std::shared_ptr<const engine::Material> ModifyMaterial(std::shared_ptr<const engine::Material>) override {
        return _material;
    }

private:
    /// Sets the level again in every frame, because the material needs it in screen coordinates and the rectangle may
    /// have moved.
    void OnLateFrame() override { SetFill(_level); }

    std::shared_ptr<engine::Material> _material = std::make_shared<engine::Material>("Interface/Wipe");
    float _level = 1, _threshold = 0.01f;
    engine::Tween _wipe;
};
