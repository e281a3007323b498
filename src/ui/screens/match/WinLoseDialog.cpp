#include "ui/screens/match/WinLoseDialog.h"

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/referee/Judge.h"
#include "ui/framework/windows/UIManager.h"

namespace {

constexpr std::int32_t WinnersPoints = 7, LosersPoints = 4;

const engine::LayoutClass<WinLoseDialog> winLoseDialogClass{"WinLoseDialog"};

}  // namespace

void WinLoseDialog::Show() {
    auto& dialog = UIManager::Open<WinLoseDialog>("WinLoseDialog", /*closeOthers*/ false);
    dialog._gameControls->Object().SetActive(!Grid::JDG->PlayTiebreakOnly);
    dialog._setControls->Object().SetActive(!Grid::JDG->PlayTiebreakOnly);
}

void WinLoseDialog::OnOpened() {
    Grid::SEC->SetGamePaused(true);
}

void WinLoseDialog::OnClosed() {
    Grid::SEC->SetGamePaused(false);
}

Judge& WinLoseDialog::CloseAndAskJudge() {
    Close();
    return *Grid::JDG;
}

void WinLoseDialog::OnWinClicked() {
    CloseAndAskJudge().InterruptAndEndMatchWithScore(WinnersPoints, LosersPoints);
}

void WinLoseDialog::OnLoseClicked() {
    CloseAndAskJudge().InterruptAndEndMatchWithScore(LosersPoints, WinnersPoints);
}

void WinLoseDialog::OnWinSetClicked() {
    CloseAndAskJudge().DebugEndSetWithScore(Grid::JDG->GamesInSet, 0);
}

void WinLoseDialog::OnLoseSetClicked() {
    CloseAndAskJudge().DebugEndSetWithScore(0, Grid::JDG->GamesInSet);
}

void WinLoseDialog::OnWinGameClicked() {
    CloseAndAskJudge().DebugEndGameWithScore(WinnersPoints, 0);
}

void WinLoseDialog::OnLoseGameClicked() {
    CloseAndAskJudge().DebugEndGameWithScore(0, WinnersPoints);
}

void WinLoseDialog::OnWinPointClicked() {
    CloseAndAskJudge().DebugAddPoint(PlayerCourtSides::BottomPlayer);
}

void WinLoseDialog::OnLosePointClicked() {
    CloseAndAskJudge().DebugAddPoint(PlayerCourtSides::TopPlayer);
}
