/*
 * Runs a text console for the backend, in which the buttons append lines to one output text and a
 * separate status line tells who is logged in. OnStart begins a routine that refreshes the status
 * for as long as the window exists. Beginning anew is the one action with several steps: it asks
 * first, then clears the settings, deletes the player, logs out and quits.
 */
#include "devtools/windows/ParseWindow.h"

#include "backend/messages/CompetitionMessages.h"
#include "backend/requests/Backend.h"
#include "core/diagnostics/Log.h"
#include "core/session/SessionController.h"
#include "core/session/StoredProfile.h"
#include "devtools/files/FileMenus.h"
#include "devtools/menu/ProfileAccess.h"
#include "engine/platform/App.h"
#include "engine/storage/Prefs.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/windows/MessageBox.h"
#include "ui/framework/windows/UIManager.h"

namespace UI::Parse {
namespace {

constexpr float StatusSeconds = 0.3f;

const engine::LayoutClass<ParseWindow> parseWindowClass{"ParseWindow"};

}  // namespace

ParseWindow& ParseWindow::Show() {
    return UIManager::Open<ParseWindow>("ParseWindow", /*closeOthers*/ true);
}

void ParseWindow::OnStart() {
    // The window is passed as a parameter and not captured, because the routine's frame keeps its
    // parameters while the lambda itself is gone once OnStart returns. The reference is tested
    // before each refresh, so the loop ends with the window.
    const auto follow = [](engine::Ref<ParseWindow> window) -> engine::Routine {
        for (; window; co_await engine::RealSeconds{StatusSeconds}) window->RefreshStatus();
    };
    engine::Runner::Start(follow(this));
}

void ParseWindow::RefreshStatus() {
    // Also works while there is no session controller yet: null counts as not logged in.
    _statusText->Set(Grid::SEC && Grid::SEC->IsLoggedIn() ? "Logged in as " + Session::StoredProfile::CachedLogin()
                                                          : "Not logged in");
}

void ParseWindow::Append(std::string_view text) {
    _outputText->Set(_outputText->Get() + std::string(text));
}

void ParseWindow::LogoutButtonPressed() {
    Grid::SEC->Logout();
}

void ParseWindow::FirstSessionButtonPressed() {
    MessageBox::Show(
        "Begin anew?", "This deletes the player on the server and all settings of this machine, and ends the game.",
        [this] { engine::Runner::Start(BeginAnew()); }, /*noCallback*/ nullptr, /*closeOtherWindows*/ false);
}

engine::Routine ParseWindow::BeginAnew() {
    Log::Write("Clear player prefs...");
    Append("\nClear player prefs (first session)...");
    engine::Prefs::DeleteAll();
    const auto request = Grid::BE->DeleteCurrentPlayer();
    // The deletion is waited for, because the logout and the quit that follow would end the
    // session it is made in.
    co_await request;

    Grid::SEC->Logout();
    engine::App::Quit();
}

void ParseWindow::ShowCurrentUserDataButtonPressed() {
    // Without a profile nothing is written, not even a heading.
    if (!DeveloperProfile()) return;
    Append("\nUserData: " + engine::ToJson(*DeveloperProfile()).ToString());
    Append("\nRating: " + std::to_string(DeveloperProfile()->EloRating));
}

void ParseWindow::ShowConfigDataButtonPressed() {
    Append("\nConfig: " + Grid::BE->ConfigData);
}

void ParseWindow::GetLeagueInfoButtonPressed() {
    Append("\nRequest sent...");
    Grid::Backend->SendRequest(Networking::Messages::GetLeagueInfoRequest());
}

void ParseWindow::GetParseFileListButtonPressed() {
    ParseFileSelectorWindow::Show();
}

}  // namespace UI::Parse
