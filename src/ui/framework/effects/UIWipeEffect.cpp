/*
 * Converts a level within the rectangle into shares of the screen's width for the material, at
 * each step of the tween and again in every late frame.
 */
#include "ui/framework/effects/UIWipeEffect.h"

#include "engine/platform/Screen.h"
#include "engine/ui/files/LayoutClass.h"

const engine::LayoutClass<UIWipeEffect> uiWipeEffectClass{"UIWipeEffect"};

void UIWipeEffect::StartAnimation(float startLevel, float endLevel, float time) {
    SetFill(startLevel);
    _wipe.Play(*this, time, engine::Ease::Linear,
               [=, this](float progress) { SetFill(engine::Lerp(startLevel, endLevel, progress)); });
}

void UIWipeEffect::SetFill(float level) {
    _level = level;
    const engine::Rect area = Target().Rectangle().ScreenRect();
    const auto screenWidth = static_cast<float>(engine::Screen::Size().x);
    _material->SetFloat("_ScreenWidth", screenWidth);
    _material->SetFloat("_XMin", area.X / screenWidth);
    // On a screen 1000 wide, an area 400 wide at X 200 gives an _XMin of 0.2, and a level of 0.5
    // gives a _Level of 0.2.
    _material->SetFloat("_Level", area.Width / screenWidth * level);
    _material->SetFloat("_Threshold", _threshold);
}
