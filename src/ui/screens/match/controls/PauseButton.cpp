#include "ui/screens/match/controls/PauseButton.h"

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/text/LocalizationManager.h"
#include "engine/ui/files/LayoutClass.h"

namespace {
const engine::LayoutClass<PauseButton> pauseButtonClass{"PauseButton"};
}

void PauseButton::OnEnable() {
    WhileEnabled += SessionController::GamePaused.Connect(this, &PauseButton::Refresh);
    Refresh();
}

void PauseButton::OnPauseResumeButtonPress() {
    Grid::SEC->SetGamePaused(!Grid::SEC->IsGamePaused());
}

void PauseButton::Refresh() {
    if (!Grid::SEC || !Grid::SEC->CurrentMatch) return;

    const bool isPaused = Grid::SEC->IsGamePaused();
    _pauseIcon->Object().SetActive(!isPaused);
    _resumeIcon->Object().SetActive(isPaused);
    if (!_text) return;

    _text->SetUpperCase(true);
    _text->Set(LocalizationManager::Text(isPaused ? "match.resume" : "match.pause"));
}
