// What the session does at the end of a match.

#include "core/diagnostics/BackendLog.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/match/MatchSimulation.h"
#include "core/session/match/Replays.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "presentation/club/ClubViewUI.h"
#include "presentation/club/EnviromentController.h"
#include "recording/recorder/GameRecorder.h"
#include "ui/framework/views/UIController.h"

/// All other listeners get the match from the referee's event.
void SessionController::OnMatchEnded() {
    AutobugAssertation::IsNotNull(CurrentMatch, "Current match cannot be null at MatchEnded");
    CurrentMatch->IsComplete = true;
    const bool isReplay = CurrentMatch->Type == MatchTypes::Replay;
    CurrentMatch = nullptr;
    if (isReplay) Session::Replays::ReplayEnd_E.Raise();
}

void SessionController::SwitchToAfterMatchState() {
    Session::MatchSimulation::SetSimulationSettings(false);
    ArcadeGamemodeController.OnMatchExit();
    if (auto* view = dynamic_cast<ClubViewUI*>(Grid::UI->ShowView(UIViewTypes::Club))) view->SetGuestClubState();
    Grid::ENV->SwitchToClubView();
    Grid::CHM->SetAfterMatchState();
}

void SessionController::SwitchToClubStateAndReturnToMyClub() {
    SwitchToAfterMatchState();
    Grid::ENV->ReturnToMyClub();
    BackendLog::Send(LogEvent::scene, "ReturnToMyClub", "new ui btn");
}

void SessionController::InterruptCurrentMatchOrReload() {
    if (!CurrentMatch) return;

    if (Grid::JDG->CurrentOrPreviousMatch() && Grid::GMR->CurrentRecord()) {
        Grid::JDG->InterruptAndEndMatch(/*isTimeLimitInterruption*/ false, /*isReplayEndMatchInterruption*/ false);
    } else {
        ReloadGame();
    }
}

bool SessionController::ErrorRequiresGameReloading(Networking::ErrorCode errorCode) {
    using enum Networking::ErrorCode;
    return errorCode != ConnectionError && errorCode != TimeOut && errorCode != KnowledgeDownloadFailed &&
           errorCode != AclsDownloadFailed && errorCode != RefLogDownloadFailed;
}
