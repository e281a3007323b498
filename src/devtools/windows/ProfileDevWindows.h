#pragma once

#include <array>

#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/graphics/Text.h"
#include "ui/framework/fields/TimestampEditBox.h"
#include "ui/framework/windows/UIWindow.h"

namespace UI::DevTools {

/// Chooses the family of gamepads whose key pictures are shown, whatever gamepad is attached. The choice is forgotten
/// when the game ends.
class ControlsDevWindow : public UIWindow {
public:
    static void Show();

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_gamepadTypeDropdown", &ControlsDevWindow::_gamepadTypeDropdown);
        v("OnGamepadTypeChanged", &ControlsDevWindow::OnGamepadTypeChanged);
    }

private:
    void Init();
    void OnGamepadTypeChanged(int index);

    engine::Ref<engine::Dropdown> _gamepadTypeDropdown;
};

/// The times at which the hint rules make their next offers. Saving sends them to the server with the hints.
class OffersDevWindow : public UIWindow {
public:
    static void Show();

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_lastElitePackTime", &OffersDevWindow::_lastElitePackTime);
        v("_lastElitePackMatchesField", &OffersDevWindow::_lastElitePackMatchesField);
        v("_nextDiscount50MatchesField", &OffersDevWindow::_nextDiscount50MatchesField);
        v("_nextDiscount75MatchesField", &OffersDevWindow::_nextDiscount75MatchesField);
        v("OnRemoveActiveOffersClicked", &OffersDevWindow::OnRemoveActiveOffersClicked);
        v("OnResetClicked", &OffersDevWindow::UpdateFields);
        v("OnSaveClicked", &OffersDevWindow::OnSaveClicked);
    }

private:
    void UpdateFields();
    void OnRemoveActiveOffersClicked();
    void OnSaveClicked();

    engine::Ref<TimestampEditBox> _lastElitePackTime;
    engine::Ref<engine::InputField> _lastElitePackMatchesField, _nextDiscount50MatchesField,
        _nextDiscount75MatchesField;
};

/// How many matches were played and won. The changes are kept only until the next login.
class PlayerStatisticsDevWindow : public UIWindow {
public:
    static void Show();

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_counters", &PlayerStatisticsDevWindow::_counters);
        v("_playedRatedText", &PlayerStatisticsDevWindow::_playedRatedText);
        v("_wonRatedText", &PlayerStatisticsDevWindow::_wonRatedText);
        v("_playedTotalText", &PlayerStatisticsDevWindow::_playedTotalText);
        v("_wonTotalText", &PlayerStatisticsDevWindow::_wonTotalText);
        v("OnResetClicked", &PlayerStatisticsDevWindow::OnResetClicked);
        v("OnSaveClicked", &PlayerStatisticsDevWindow::OnSaveClicked);
    }

private:
    void OnResetClicked();
    void OnSaveClicked();
    void UpdateStats();

    /// Played and won, for trainings, friendly, league, quick and tournament matches.
    std::vector<engine::Ref<engine::InputField>> _counters;
    engine::Ref<engine::Text> _playedRatedText, _wonRatedText, _playedTotalText, _wonTotalText;
};

}  // namespace UI::DevTools
