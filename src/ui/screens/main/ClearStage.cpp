#include "ui/screens/main/ClearStage.h"

#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/windows/UIScreen.h"

namespace UI {

const engine::LayoutClass<ClearStage> clearStageClass{"ClearStage"};

void ClearStage::OnEnable() {
    ++_shown;
    if (UIScreen* screen = UIScreen::CurrentScreen()) _below = screen->Object().Get<engine::CanvasGroup>();
    SetOpacity(0);
}

void ClearStage::OnDisable() {
    --_shown;
    SetOpacity(1);
}

void ClearStage::SetOpacity(float opacity) const {
    if (_below) _below->Opacity = opacity;
}

}  // namespace UI
