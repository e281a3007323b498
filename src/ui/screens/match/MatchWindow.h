#pragma once

#include <memory>

#include "competition/results/MatchResults.h"
#include "ui/framework/windows/UIWindow.h"

class MatchResultWindow;
struct MatchEndEventArgs;
struct MatchInfo;
struct Record;

/// The window "MatchUI", open from the start of a match until the player has seen its result. Of its two halves one
/// is shown: the panels of the running match, or the result.
class MatchWindow : public UIWindow {
public:
    /// It closes all other windows.
    static MatchWindow& Show(std::shared_ptr<MatchInfo> matchInfo);
    /// None outside a match.
    static MatchWindow* Opened();

    void Init(std::shared_ptr<MatchInfo> matchInfo);
    void ShowBattleUI(bool show) { _battleUI->Object().SetActive(show); }

    /// Turns to the result, and keeps the match's recording for what follows it.
    MatchResultWindow& ShowMatchResult(const MatchEndEventArgs& args, MatchResults::SaveTask save);
    /// The way out of every match.
    void OnMatchResultOkClicked(const MatchEndEventArgs& args);
    /// The same on the window that must be open.
    static void ConfirmResult(const MatchEndEventArgs& args);

    /// The result is left by its buttons only. During the match the screen asks whether to leave.
    void OnBackButtonPressed(UI::BackButtonEventArgs& args) override;

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("battleUI", &MatchWindow::_battleUI);
        v("resultUI", &MatchWindow::_resultUI);
    }

protected:
    void OnOpened() override;
    void OnClosed() override;

private:
    engine::Ref<engine::RectTransform> _battleUI;
    engine::Ref<MatchResultWindow> _resultUI;
    std::shared_ptr<MatchInfo> _matchInfo;
    std::shared_ptr<Record> _recording;
};
