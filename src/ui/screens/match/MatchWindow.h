#pragma once

#include <memory>

#include "competition/results/MatchResults.h"
#include "ui/framework/windows/UIWindow.h"

class MatchResultWindow;
struct MatchEndEventArgs;
struct MatchInfo;
struct Record;

/// The window "MatchUI", open from the start of a match until the player has seen its result. It has two halves, of
/// which one is shown: the panels of the running match, or the result.
class MatchWindow : public UIWindow {
public:
    /// Closes all other windows.
    static MatchWindow& Show(std::shared_ptr<MatchInfo> matchInfo);
    /// The window while a match is on, or none.
    static MatchWindow* Opened();

    void Init(std::shared_ptr<MatchInfo> matchInfo);
    void ShowBattleUI(bool show) { _battleUI->Object().SetActive(show); }

    /// Shows the result in place of the panels, and keeps the match's recording for the screens after it.
    MatchResultWindow& ShowMatchResult(const MatchEndEventArgs& args, MatchResults::SaveTask save);
    /// Leaves the match. Every match ends here.
    void OnMatchResultOkClicked(const MatchEndEventArgs& args);
    /// Does the same for the open window; without one an assertion fails.
    static void ConfirmResult(const MatchEndEventArgs& args);

    /// Does nothing, so that the result can be left only through its buttons. During the match it is the screen that
    /// asks whether to leave.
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
