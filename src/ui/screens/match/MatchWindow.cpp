#include "ui/screens/match/MatchWindow.h"

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/referee/JudgeEventArgs.h"
#include "ui/framework/windows/UIManager.h"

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
}

void MatchWindow::ShowMatchResult(const MatchEndEventArgs& args) {
    ShowBattleUI(false);
    _recording = args.GameplayRecord;
    _resultUI->Object().SetActive(true);
}

void MatchWindow::OnMatchResultOkClicked(const MatchEndEventArgs&) {
    AutobugAssertation::IsNotNull(_matchInfo, "_matchInfo is null but MatchResult.Ok clicked");

    Grid::SEC->SetGamePaused(false);
    Close();
    UIManager::OpenInGameMainUI();
}

void MatchWindow::OnBackButtonPressed(UI::BackButtonEventArgs& args) {
    if (_resultUI->Object().IsActive()) args.IsHandled = true;
}

void MatchWindow::OnOpened() {
    ShowBattleUI(true);
    _resultUI->Object().SetActive(false);
}

void MatchWindow::OnClosed() {
    _matchInfo = nullptr;
    _recording = nullptr;
}
