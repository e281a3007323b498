#include "devtools/replay/DisplayScreenInputUI.h"

#include "devtools/replay/ScreenTouchDisplayer.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/files/LayoutClass.h"

namespace {

const engine::LayoutClass<DisplayScreenInputUI> displayScreenInputClass{"DisplayScreenInputUI"};

}  // namespace

void DisplayScreenInputUI::OnEnable() {
    _toggle->Set(ScreenTouchDisplayer::IsShown(), /*notify*/ false);
}

void DisplayScreenInputUI::OnToggleSwitch(bool isOn) {
    ScreenTouchDisplayer::SetShown(isOn);
}
