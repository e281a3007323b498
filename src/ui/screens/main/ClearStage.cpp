#include "engine/ui/CanvasGroup.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/windows/UIScreen.h"

namespace UI {
namespace {

/// Part of the dark background of a celebration. While it is shown, it hides the counters and the menu of the screen
/// below, which would otherwise be seen through the texts.
class ClearStage : public engine::Component {
    void OnEnable() override {
        if (UIScreen* screen = UIScreen::CurrentScreen()) _below = screen->Object().Get<engine::CanvasGroup>();
        SetOpacity(0);
    }
    void OnDisable() override { SetOpacity(1); }

    void SetOpacity(float opacity) const {
        if (_below) _below->Opacity = opacity;
    }

    engine::Ref<engine::CanvasGroup> _below;
};
const engine::LayoutClass<ClearStage> clearStageClass{"ClearStage"};

}  // namespace
}  // namespace UI
