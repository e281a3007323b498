#include "ui/screens/match/MatchWindow.h"

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/referee/JudgeEventArgs.h"
#include "ui/framework/views/UIController.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/player/panels/CharactersPanelUI.h"
#include "ui/screens/results/AfterMatchScreen.h"
#include "ui/screens/results/LessonResultWindows.h"
#include "ui/screens/results/MatchResultWindow.h"

namespace {
const engine::LayoutClass<MatchWindow> matchWindowClass{"MatchWindow"};
}

MatchWindow& MatchWindow::Show(std::shared_ptr<MatchInfo> matchInfo) {
    AutobugAssertation::IsNotNull(matchInfo, "matchInfo cannot be null");
    auto* window = dynamic_cast<MatchWindow*>(UIManager::OpenWindow(UIManager::MatchWindowName, /*closeOthers*/ true));
    AutobugAssertation::IsNotNull(window, "Cannot open MatchWindow");

    window->Init(std::move(matchInfo));
    return *window;
}

MatchWindow* MatchWindow::Opened() {
    return dynamic_cast<MatchWindow*>(UIManager::GetOpenedWindow(UIManager::MatchWindowName));
}

void MatchWindow::Init(std::shared_ptr<MatchInfo> matchInfo) {
    AutobugAssertation::IsNotNull(matchInfo, "matchInfo cannot be null");
    _matchInfo = std::move(matchInfo);
    if (_matchInfo->Type == MatchTypes::Free) CharactersPanelUI::IsUpdatePanels = true;
}

MatchResultWindow& MatchWindow::ShowMatchResult(const MatchEndEventArgs& args, MatchResults::SaveTask save) {
    ShowBattleUI(false);
    _recording = args.GameplayRecord;
    if (args.MatchInfo->IsTutorial(TutorialType::Common) && !args.MatchInfo->IsFirstTutorialMatch) {
        TutorialMatchResultWindow::Show(args);
    } else {
        _resultUI->Object().SetActive(true);
        _resultUI->SetInfo(args, std::move(save));
    }
    return *_resultUI;
}

void MatchWindow::ConfirmResult(const MatchEndEventArgs& args) {
    MatchWindow* window = Opened();
    AutobugAssertation::IsNotNull(window, "MatchUI must be opened");
    window->OnMatchResultOkClicked(args);
}

void MatchWindow::OnMatchResultOkClicked(const MatchEndEventArgs& args) {
    AutobugAssertation::IsNotNull(_matchInfo, "_matchInfo is null but MatchResult.Ok clicked");

    const std::shared_ptr<Record> recording = _recording;
    Grid::SEC->SetGamePaused(false);
    Close();
    Grid::UI->HideDevUI();
    UIManager::OpenInGameMainUI();

    if (args.IsReplay()) {
        Grid::SEC->SwitchToClubStateAndReturnToMyClub();
    } else {
        Grid::SEC->SwitchToAfterMatchState();
        Screens::AfterMatchScreen::Show(args, recording);
    }
}

void MatchWindow::OnBackButtonPressed(UI::BackButtonEventArgs& args) {
    if (_resultUI->Object().IsActive()) args.IsHandled = true;
}

void MatchWindow::OnOpened() {
    ShowBattleUI(true);
    _resultUI->Object().SetActive(false);
}

void MatchWindow::OnClosed() {
    if (_matchInfo && _matchInfo->Type == MatchTypes::Free) CharactersPanelUI::IsUpdatePanels = false;
    _matchInfo = nullptr;
    _recording = nullptr;
}
