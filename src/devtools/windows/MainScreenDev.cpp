/*
 * Brings up the developers' main screen and leads from there to a free hits match, the developers'
 * windows or the player's last recording. Most handlers hand over to other code at once, while the
 * recording is fetched by a routine that asks for the list, downloads the file and starts the
 * replay. That routine shares the loading indicator with OnEnable: it shows the indicator and has
 * to hide it again on each way out.
 */
#include "devtools/windows/MainScreenDev.h"

#include "backend/recordings/LoadRecordingTask.h"
#include "backend/recordings/RecordingLookups.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/SessionController.h"
#include "core/session/match/MatchStarter.h"
#include "core/session/match/Replays.h"
#include "devtools/menu/ProfileAccess.h"
#include "devtools/menu/ServerPanels.h"
#include "devtools/windows/ParseWindow.h"
#include "devtools/windows/ProfileDevWindows.h"
#include "devtools/windows/TournamentsDevWindow.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/framework/views/UIController.h"
#include "ui/framework/windows/MessageBox.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/screens/main/MainScreen.h"

namespace Screens {
namespace {
const engine::LayoutClass<MainScreenDev> mainScreenDevClass{"MainScreenDev"};
}

MainScreenDev& MainScreenDev::Show() {
    Grid::UI->ShowDevUI();
    auto* screen = dynamic_cast<MainScreenDev*>(UIManager::ShowScreen("MainScreenDev"));
    // The cast gives null when the screen under this name is of another type, so this check stands
    // before the dereference.
    AutobugAssertation::IsNotNull(screen, "Cannot show MainScreenDev");
    return *screen;
}

void MainScreenDev::OnEnable() {
    _loadingIndicator->SetActive(false);
    _menuPanel->SetActive(true);
}

// Menu and interface take turns: true shows the panel and asks the UI to hide, false does the
// reverse.
void MainScreenDev::OnMainMenuToggled(bool isShown) {
    _menuPanel->SetActive(isShown);
    Grid::UI->HideUI(isShown);
}

void MainScreenDev::OnMainMenuHeld() {
    UIManager::CloseAllWindows();
    MainScreen::Show();
}

void MainScreenDev::OnFreeHitsClicked() {
    Grid::SEC->Matches().StartFreeHitsMatch();
}

void MainScreenDev::OnLoadLastRecordingClicked() {
    Start(LoadLastRecording());
}

void MainScreenDev::OnHighlightsClicked() {
    DevUI::HighlightsPanel::Show();
}

void MainScreenDev::OnTournamentsClicked() {
    UI::DevTools::TournamentsDevWindow::Show();
}

void MainScreenDev::OnControlsClicked() {
    UI::DevTools::ControlsDevWindow::Show();
}

void MainScreenDev::OnPlayerStatisticsClicked() {
    UI::DevTools::PlayerStatisticsDevWindow::Show();
}

void MainScreenDev::OnOffersClicked() {
    UI::DevTools::OffersDevWindow::Show();
}

void MainScreenDev::OnServerClicked() {
    UI::Parse::ParseWindow::Show();
}

engine::Routine MainScreenDev::LoadLastRecording() {
    using Networking::Tasks::GetGameFilesByName;

    // Lives in the routine's frame, so it outlasts both waits below and is released on either way
    // out.
    const UI::FullScreenBlocker blocker("Load last recording");
    _loadingIndicator->SetActive(true);
    const auto list = Networking::StartTask<GetGameFilesByName>(Grid::PLC->PlayerData->Name, /*limit*/ 1);
    co_await list;

    // A failed request and a player without recordings both end quietly here. The test for
    // emptiness also guards front() below, which needs at least one entry.
    if (!list->HasSucceeded() || list->Result().empty()) {
        _loadingIndicator->SetActive(false);
        co_return;
    }
    const auto download = Networking::StartTask<Networking::LoadRecordingTask>(list->Result().front().Url);
    co_await download;

    _loadingIndicator->SetActive(false);
    if (download->HasSucceeded()) {
        Grid::SEC->Replays().WatchReplay(download->Result(), /*fixture*/ nullptr, /*isMatchReview*/ false);
    } else {
        UI::MessageBox::Show("Failed to load recording", download->ErrorMessage());
    }
}

}  // namespace Screens
