#include "ui/menus/controls/SwipeSettingsView.h"

#include "engine/ui/controls/Toggle.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/commander/PlayerInputCharacterCommander.h"
#include "match/input/gestures/Court.h"

namespace {

const engine::LayoutClass<SwipeSettingsView> swipeSettingsViewClass{"SwipeSettingsView"};

}  // namespace

void SwipeSettingsView::OnEnable() {
    _swipeVisualizationToggle->Set(PlayerInputCharacterCommander::IsDisplaySwipeTrace(), /*notify*/ false);
    _swipeFilteringToggle->Set(Court::IsSwipeFileringEnebled(), /*notify*/ false);
}

void SwipeSettingsView::OnSwipeVisualizationToggle(bool isOn) {
    PlayerInputCharacterCommander::SetDisplaySwipeTrace(isOn);
}

void SwipeSettingsView::OnSwipeFiletringToggle(bool isOn) {
    Court::SetSwipeFileringEnebled(isOn);
}
