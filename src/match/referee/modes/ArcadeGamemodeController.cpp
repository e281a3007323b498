/*
 * Turns the player's chosen mode into the session's time scale. The choice is kept in the hints
 * data, applied when a match other than a tutorial begins, and replaced by the normal pace when
 * the match ends.
 */
#include "match/referee/modes/ArcadeGamemodeController.h"

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "data/profile/HintsData.h"
#include "profile/controller/PlayerController.h"

bool ArcadeGamemodeController::IsDisplayGamemodeSettings(const Data::HintsData& hints) const {
    return hints.IsAracadeModeTester.value_or(false) || IsIgnoreGamemodeABTesting;
}

void ArcadeGamemodeController::SetGameplayMode(GameplayMode mode, Data::HintsData& hints) const {
    if (Grid::SEC->CurrentMatch) Apply(mode);
    // The exchange stores the new mode and returns the old one, so choosing the same mode again
    // does not mark the hints as changed.
    if (std::exchange(hints.GameplayMode, mode) != mode) hints.IsDirty = true;
}

void ArcadeGamemodeController::SaveGameplayMode() const {
    if (Grid::PLC->PlayerData && IsDisplayGamemodeSettings(Grid::PLC->Hints())) Grid::PLC->SaveHintsData();
}

void ArcadeGamemodeController::OnMatchEnter(MatchTypes matchType, const Data::HintsData& hints) const {
    if (matchType != MatchTypes::Tutorial) Apply(hints.GameplayMode);
}

void ArcadeGamemodeController::OnMatchExit() const {
    Apply(GameplayMode::Simulation);
}

void ArcadeGamemodeController::Apply(GameplayMode mode) const {
    // At the default scale of 1.3, ten real seconds hold thirteen simulated ones.
    Grid::SEC->SetTimescale(mode == GameplayMode::Arcade ? ArcadeTimeScale : 1);
}
