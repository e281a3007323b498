/*
 * Swaps the players' match screen for the developers' view of the court and back while the match
 * goes on. MatchScreenDev::Show brings up the screen and the court view and then turns on the
 * score panel, which CourtViewUI::Show leaves off. OnScoreHeld leads back to the players' screen,
 * and the end button takes the same way before it interrupts the match.
 */
#include "devtools/windows/MatchScreenDev.h"

#include "core/diagnostics/Log.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "devtools/log/DynamicGameLog.h"
#include "devtools/menu/MatchPanels.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/referee/Judge.h"
#include "recording/recorder/GameRecorder.h"
#include "ui/framework/views/UIController.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/screens/match/MatchScreen.h"

namespace {
const engine::LayoutClass<CourtViewUI> courtViewClass{"CourtViewUI"};
const engine::LayoutClass<Screens::MatchScreenDev> matchScreenDevClass{"MatchScreenDev"};
}  // namespace

void CourtViewUI::OnEnable() {
    Log::Write("The developers' view of the court is open");
    // The match type is asked for one second after enabling, as ButtonDelay says; until then the
    // button keeps the state it had.
    After(ButtonDelay, [this] { UpdateSimBtnState(); });
}

void CourtViewUI::UpdateSimBtnState() const {
    _developerShotSimBtn->SetActive(Grid::JDG->IsMatchOfType(MatchTypes::Free));
}

void CourtViewUI::Show(bool state) {
    View::Show(state);
    _scorePanel->Object().SetActive(false);
    if (state) _gameReplayLabel->SetActive(Grid::GMR->IsPlaying());
}

/// Returns to the players' screen first, because that one ends the match.
void CourtViewUI::OnEndMatchButtonClick() {
    OnScoreHeld();
    Grid::JDG->InterruptAndEndMatch(/*isTimeLimitInterruption*/ false, /*isReplayEndMatchInterruption*/ false);
}

void CourtViewUI::OnBugReportButtonClick() {
    if (BugReportUI::Instance()) BugReportUI::Instance()->OpenWindow();
}

void CourtViewUI::OnScoreHeld() {
    Screens::MatchScreen::Show(Grid::JDG->CurrentOrPreviousMatch());
    _scorePanel->Object().SetActive(false);
}

namespace Screens {

MatchScreenDev& MatchScreenDev::Show() {
    auto* screen = dynamic_cast<MatchScreenDev*>(UIManager::ShowScreen("MatchScreenDev"));
    AutobugAssertation::IsNotNull(screen, "Cannot show MatchScreenDev");

    UIManager::CloseWindow(UIManager::MatchWindowName);
    Grid::UI->ShowDevUI();
    auto* court = dynamic_cast<CourtViewUI*>(Grid::UI->ShowView(UIViewTypes::Court));
    AutobugAssertation::IsNotNull(court, "The developers' view of the court is missing");
    // Has to come after the view is shown, because CourtViewUI::Show switches this panel off
    // whether it is given true or false.
    court->ShowScorePanel();
    HotLogUI::SetEnabled(true);
    return *screen;
}

void MatchScreenDev::OnDevMenuToggled(bool isShown) {
    Grid::UI->HideUI(isShown);
}

}  // namespace Screens
