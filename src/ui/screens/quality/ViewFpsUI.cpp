#include "ui/screens/quality/ViewFpsUI.h"

#include "backend/account/BackendManager.h"
#include "core/session/Grid.h"
#include "engine/scene/Clock.h"
#include "engine/ui/files/LayoutClass.h"
#include "presentation/quality/FPSCounter.h"
#include "presentation/quality/GraphicsController.h"
#include "ui/framework/settings/UISettings.h"

namespace {

constexpr glm::vec2 InTheCorner{0, 10}, BesideAPanel{90, 10}, LabelSize{40, 22};

int panelsInTheCorner = 0;
const engine::StaticReset forgetPanels{[] { panelsInTheCorner = 0; }};

const engine::LayoutClass<ViewFpsUI> viewFpsClass{"ViewFpsUI"};

}  // namespace

void ViewFpsUI::MoveRight() {
    ++panelsInTheCorner;
}

void ViewFpsUI::MoveLeft() {
    --panelsInTheCorner;
}

void ViewFpsUI::OnPointerDown(const engine::PointerEvent&) {
    _holdEndsAt = engine::Time().Real() + HoldSeconds;
}

void ViewFpsUI::UpdateVisibility() {
    _fpsObject->Object().SetActive(UI::UISettings::ShowFpsCounter());
    IsVisibilityDirty = false;
}

void ViewFpsUI::OnEnable() {
    WhileEnabled += BackendManager::ServerSelected.Connect([](std::int32_t) { IsVisibilityDirty = true; });
    _fpsObject->SetAnchors({0, 0}, {0, 0});
    _fpsObject->SetPivot({0, 0});
    _fpsObject->SetSizeDelta(LabelSize);
    UpdateVisibility();
}

void ViewFpsUI::OnFrame() {
    _fpsObject->SetAnchoredPosition(panelsInTheCorner > 0 ? BesideAPanel : InTheCorner);
    if (IsVisibilityDirty) UpdateVisibility();
    if (_holdEndsAt && engine::Time().Real() > *_holdEndsAt) {
        _turnFPStextOn = !_turnFPStextOn;
        _fpsObject->Object().SetActive(_turnFPStextOn);
        _holdEndsAt.reset();
    }
    if (!_fpsObject->Object().IsActiveInHierarchy() || !Grid::GraphicsController) return;

    const int fps = engine::RoundToInt(Grid::GraphicsController->FPSCounter().FPS());
    if (std::exchange(_oldFpsValue, fps) != fps) _fpsText->Set(std::to_string(fps));
}
