#pragma once

#include "ui/framework/windows/UIWindow.h"

class Judge;

/// For testers: ends the running match, or gives one side a point, a game or a set. The game is paused while the window
/// is open.
class WinLoseDialog : public UIWindow {
public:
    static void Show();

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_gameControls", &WinLoseDialog::_gameControls);
        v("_setControls", &WinLoseDialog::_setControls);
        v("OnWinClicked", &WinLoseDialog::OnWinClicked);
        v("OnLoseClicked", &WinLoseDialog::OnLoseClicked);
        v("OnWinSetClicked", &WinLoseDialog::OnWinSetClicked);
        v("OnLoseSetClicked", &WinLoseDialog::OnLoseSetClicked);
        v("OnWinGameClicked", &WinLoseDialog::OnWinGameClicked);
        v("OnLoseGameClicked", &WinLoseDialog::OnLoseGameClicked);
        v("OnWinPointClicked", &WinLoseDialog::OnWinPointClicked);
        v("OnLosePointClicked", &WinLoseDialog::OnLosePointClicked);
    }

protected:
    void OnOpened() override;
    void OnClosed() override;

private:
    void OnWinClicked();
    void OnLoseClicked();
    void OnWinSetClicked();
    void OnLoseSetClicked();
    void OnWinGameClicked();
    void OnLoseGameClicked();
    void OnWinPointClicked();
    void OnLosePointClicked();
    /// Closes the dialog and returns the referee. In this order, because closing the dialog would end the pause that
    /// the end of a match begins.
    Judge& CloseAndAskJudge();

    engine::Ref<engine::RectTransform> _gameControls, _setControls;
};
