#include "ui/framework/buttons/ClickSfx.h"

#include "core/session/Grid.h"
#include "engine/ui/files/LayoutClass.h"
#include "presentation/sound/SoundController.h"

const engine::LayoutClass<ButtonClickSfx> buttonClickSfxClass{"ButtonClickSfx"};
const engine::LayoutClass<ToggleSfx> toggleSfxClass{"ToggleSfx"};

void ButtonClickSfx::OnPointerDown(const engine::PointerEvent&) {
    if (Grid::SND && Target().IsActiveAndEnabled() && Target().IsInteractable()) Grid::SND->PlayButtonClick();
}
