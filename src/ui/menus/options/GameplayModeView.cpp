#include "ui/menus/options/GameplayModeView.h"

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "data/rules/PlayerDataUtility.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"

namespace UI {

const engine::LayoutClass<GameplayModeView> gameplayModeViewClass{"GameplayModeView"};

void GameplayModeView::OnEnable() {
    if (!Grid::PLC || !Grid::PLC->PlayerData) return;

    const bool isArcade = PlayerDataUtility::GetGameplayMode(*Grid::PLC->PlayerData) == GameplayMode::Arcade;
    (isArcade ? _arcadeModeToggle : _simulationModeToggle)->Set(true, /*notify*/ false);
    WhileEnabled += _arcadeModeToggle->ValueChanged_E.Connect(this, &GameplayModeView::OnModeChanged);
}

void GameplayModeView::OnDisable() {
    if (Grid::SEC && Grid::PLC) Grid::SEC->ArcadeGamemodeController.SaveGameplayMode();
}

void GameplayModeView::OnModeChanged(bool isArcade) {
    Grid::SEC->ArcadeGamemodeController.SetGameplayMode(isArcade ? GameplayMode::Arcade : GameplayMode::Simulation,
                                                        Grid::PLC->Hints());
}

}  // namespace UI
