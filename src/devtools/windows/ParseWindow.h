#pragma once

#include <string>

#include "engine/ui/graphics/Text.h"
#include "ui/framework/windows/UIWindow.h"

namespace UI::Parse {

/// A console for the backend: shows who is logged in and what the server has told about the player, and lists
/// recordings.
class ParseWindow : public UIWindow {
public:
    static ParseWindow& Show();

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("OutputText", &ParseWindow::_outputText);
        v("StatusText", &ParseWindow::_statusText);
        v("LogoutButtonPressed", &ParseWindow::LogoutButtonPressed);
        v("FirstSessionButtonPressed", &ParseWindow::FirstSessionButtonPressed);
        v("ShowCurrentUserDataButtonPressed", &ParseWindow::ShowCurrentUserDataButtonPressed);
        v("ShowConfigDataButtonPressed", &ParseWindow::ShowConfigDataButtonPressed);
        v("GetLeagueInfoButtonPressed", &ParseWindow::GetLeagueInfoButtonPressed);
        v("GetParseFileListButtonPressed", &ParseWindow::GetParseFileListButtonPressed);
        v("ClearButtonPressed", &ParseWindow::ClearButtonPressed);
    }

protected:
    void OnStart() override;

private:
    void RefreshStatus();
    void Append(std::string_view text);

    void LogoutButtonPressed();
    /// Asks first, because the present player is lost.
    void FirstSessionButtonPressed();
    engine::Routine BeginAnew();
    void ShowCurrentUserDataButtonPressed();
    void ShowConfigDataButtonPressed();
    void GetLeagueInfoButtonPressed();
    void GetParseFileListButtonPressed();
    void ClearButtonPressed() { _outputText->Set(""); }

    engine::Ref<engine::Text> _outputText, _statusText;
};

}  // namespace UI::Parse
