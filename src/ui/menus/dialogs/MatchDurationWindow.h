#pragma once

#include <functional>

#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/Toggle.h"
#include "ui/framework/windows/UIWindow.h"

/// Lets a player who owns full matches choose between a single tiebreak and a match of games and sets. The referee
/// keeps the choice.
class MatchDurationWindow : public UIWindow {
public:
    /// Shows the window to a player who owns full matches. For everybody else it chooses the tiebreak and runs
    /// `startMatch` at once.
    static void ShowOrNot(std::function<void()> startMatch);
    /// Runs `startMatch` after the player has confirmed and the window is gone; Cancel runs nothing.
    static void Show(std::function<void()> startMatch);

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_tieBreakToggle", &MatchDurationWindow::_tieBreakToggle);
        v("_fullMatchToggle", &MatchDurationWindow::_fullMatchToggle);
        v("_setsCountDropdown", &MatchDurationWindow::_setsCountDropdown);
        v("_gamesCountDropdown", &MatchDurationWindow::_gamesCountDropdown);
        v("OnKindChanged", &MatchDurationWindow::OnKindChanged);
        v("OnPlayClicked", &MatchDurationWindow::OnPlayClicked);
    }

protected:
    void OnOpened() override;

private:
    void OnKindChanged();
    void OnPlayClicked();

    engine::Ref<engine::Toggle> _tieBreakToggle, _fullMatchToggle;
    engine::Ref<engine::Dropdown> _setsCountDropdown, _gamesCountDropdown;
    std::function<void()> _startMatch;
};
