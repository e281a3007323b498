#include "devtools/menu/CharacterPanelUIController.h"

#include "ui/player/panels/CharactersPanelUI.h"
#include "ui/player/panels/CharactersPanelsController.h"
#include "ui/screens/match/MatchWindow.h"

void CharacterPanelUIController::UpdateModel(const IModelState& state) {
    CharactersPanelUI::IsUpdatePanels = static_cast<const CharacterPanelUIControllerState&>(state).IsVisibele;
    if (const MatchWindow* window = MatchWindow::Opened())
        window->CharactersPanels().Object().SetActive(CharactersPanelUI::IsUpdatePanels);
}

void CharacterPanelUIController::UpdateView(const IModelState& state) {
    Toogle.Set(static_cast<const CharacterPanelUIControllerState&>(state).IsVisibele, /*notify*/ false);
}

std::unique_ptr<IModelState> CharacterPanelUIController::GetModelState() const {
    return std::make_unique<CharacterPanelUIControllerState>(CharactersPanelUI::IsUpdatePanels);
}
