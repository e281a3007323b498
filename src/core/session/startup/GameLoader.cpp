#include "core/session/startup/GameLoader.h"

#include "backend/account/AccountTasks.h"
#include "backend/account/BackendManager.h"
#include "backend/account/DownloadConfigFile.h"
#include "backend/account/GetUserData.h"
#include "competition/clan/ClanController.h"
#include "competition/league/LeagueController.h"
#include "competition/results/LeftMatch.h"
#include "core/diagnostics/BackendLog.h"
#include "core/diagnostics/Log.h"
#include "core/runtime/AutoDisposeAction.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/StartScene.h"
#include "core/session/StoredProfile.h"
#include "core/session/startup/InboxPolling.h"
#include "core/session/startup/LoginTask.h"
#include "devtools/DeveloperTools.h"
#include "engine/storage/Prefs.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/quality/FPSCounter.h"
#include "presentation/quality/GraphicsController.h"
#include "profile/controller/PlayerController.h"
#include "profile/tasks/AccountRequestTasks.h"
#include "services/ads/IAdsService.h"
#include "services/analytics/AnalyticsHelper.h"
#include "services/store/Store.h"
#include "ui/framework/blocking/BlackScreen.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/framework/blocking/LoadingCircleScript.h"
#include "ui/framework/views/UIController.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/dialogs/DeviceNotSupportedWindow.h"
#include "ui/menus/dialogs/ServerErrorWindow.h"
#include "ui/screens/start/CreateAccountViewUI.h"
#include "ui/screens/start/LoadingScreen.h"

using Networking::ErrorCode;
using Networking::StartTask;

namespace Session {
namespace {

/// Loads the scenes "Start" and "PUI", unless a developer scene has loaded them.
class LoadSystemScenesTask : public Networking::AbstractNetworkTask<> {
    void Start() override { Run(Load()); }

    engine::Routine Load() {
        co_await engine::NextFrame();

        BackendLog::Send(LogEvent::loadScenes, "start");
        if (!Grid::IsInitialized()) co_await LoadStartSceneAsync();
        co_await Grid::InitPUI();
        BackendLog::Send(LogEvent::loadScenes, "end");
        SetCompleted();
    }
};

void StartTelemetry() {
    BackendLog::InitCustomLogger();
    BackendLog::Init();
    BackendLog::Send(LogEvent::init, "Backend", "start");
}

void ShowFailedLogin(const Networking::INetworkTask<>& login, const ProfileInfo& profile) {
    if (!LoginTask::IsConnectionError(login.ErrorCode())) {
        Grid::BugReporter->SendAutoReport(engine::Format("Login failed with {0}", login.ErrorCode()),
                                          engine::Format("User:{0}\n{1}", profile.Login, login.ErrorMessage()));
    }
    UI::ServerErrorWindow::Show(login.ErrorCode(), login.ErrorMessage());
}

}  // namespace

void GameLoader::Load(std::optional<ProfileInfo> profile) {
    _gameLoadingCoroutine.Stop();
    _gameLoadingCoroutine = _session.Start(LoadOrShowError(std::move(profile)));
}

void GameLoader::AskWhoPlays() {
    _session.Start(OpenStartView());
}

void GameLoader::Unload() {
    _currentProfile.reset();
    _isGameLoaded = false;
    _gameLoadingCoroutine.Stop();
    DeveloperTools::Close();
}

void GameLoader::StartSystemScenes() {
    if (!_systemSceneLoadingTask) _systemSceneLoadingTask = StartTask<LoadSystemScenesTask>();
}

engine::Routine GameLoader::OpenStartView() {
    co_await engine::NextFrame();

    StartSystemScenes();
    co_await _systemSceneLoadingTask;
    CreateAccountViewUI::Show();
}

engine::Routine GameLoader::LoadOrShowError(std::optional<ProfileInfo> profile) {
    try {
        co_await LogIn(std::move(profile));
        if (IsLoggedIn()) co_await LoadPlayer();
        co_return;
    } catch (...) {
        engine::LogCurrentException();
    }
    co_await _systemSceneLoadingTask;
    UI::ServerErrorWindow::Show(ErrorCode::UnknownError, "");
}

engine::Routine GameLoader::LogIn(std::optional<ProfileInfo> profile) {
    const UI::FullScreenBlocker blocker("Game loading");
    Log::Write("[Session] Start loading.");
    _session.InboxPolling().ReadStoredState();
    StartSystemScenes();
    LoadingCircleScript::Show();
    StartTelemetry();

    const auto region = StartTask<Networking::GetUserRegionTask>();
    co_await region;
    Grid::PLC->Region = region->Result();

    BackendLog::Send(LogEvent::session, "social");
    const auto signIn = SessionController::PlatformLoginAsync();
    co_await signIn;

    if (!profile) {
        BackendLog::Send(LogEvent::session, "cloud_profile");
        const auto saved = SessionController::LoadCloudProfileAsync();
        co_await saved;
        profile = saved->HasSucceeded() ? saved->Result() : StoredProfile::LoadLocalProfile();
    }
    profile->ServerId = StoredProfile::KnownOrDefault(profile->ServerId);

    BackendLog::Send(LogEvent::session, "config");
    const auto config =
        StartTask<Networking::Tasks::DownloadConfigFile>(BackendManager::GetServerInfo(profile->ServerId));
    co_await config;
    co_await _systemSceneLoadingTask;
    if (config->ErrorCode() == ErrorCode::ServerStopped) {
        UI::ServerErrorWindow::Show(config->ErrorCode(), config->ErrorMessage());
        co_return;
    }

    BackendLog::Send(LogEvent::session, "start_login");
    const auto login = StartTask<LoginTask>(*profile);
    const AutoDisposeAction stopWithThisRoutine([login] { login->Cancel(); });
    co_await login;

    StoredProfile::SetIsAuthenticated(login->HasSucceeded());
    if (login->HasSucceeded()) {
        _currentProfile = login->Result();
    } else {
        ShowFailedLogin(*login, *profile);
    }
}

engine::Routine GameLoader::LoadPlayer() {
    const auto link = SessionController::AutoLinkAsync();
    co_await link;

    const UI::FullScreenBlocker blocker("Game loading 2");
    if (link.Result() != ErrorCode::NoError && link.Result() != ErrorCode::Canceled) {
        UIManager::ShowErrorMessage(link.Result(), "");
        co_return;
    }
    StoredProfile::SaveLocalProfile(*_currentProfile);
    SessionController::SaveCloudProfileAsync(*_currentProfile);

    Grid::UI->HideDevUI();
    const auto leftMatch = StartTask<LeftMatch::SaveLeftMatchTask>();
    co_await leftMatch;
    if (!leftMatch->HasSucceeded()) {
        UIManager::ShowErrorMessage(leftMatch->ErrorCode(), leftMatch->ErrorMessage());
        co_return;
    }
    const auto userData = StartTask<Networking::Tasks::GetUserData>();
    co_await userData;
    if (userData->HasSucceeded()) {
        co_await EnterClub(userData->Result());
    } else if (userData->ErrorCode() == ErrorCode::DeviceNotSupported) {
        UI::DeviceNotSupportedWindow::Show();
    } else {
        UIManager::ShowErrorMessage(userData->ErrorCode(), userData->ErrorMessage());
    }
}

engine::Routine GameLoader::EnterClub(Networking::Messages::GetUserDataResponse userData) {
    Utilities::AnalyticsHelper::LoginSuccessfull();
    Grid::PLC->Init(userData.UserData);
    LeftMatch::TellNews();
    DeveloperTools::FollowAccount();
    Grid::LGU->Init();
    Grid::Ads().Init();
    Store::UpdatePrices();
    co_await Grid::CC().LoadClanPlayers();

    // The game may have been unloaded while a location was loading. That loading must end first.
    co_await engine::Until([] { return !Grid::ENV->IsLoadLevelInProgress(); });
    const auto home = Grid::ENV->LoadPlayerHomeLocation();
    BackendLog::Send(LogEvent::init, "Backend", "end");

    if (engine::Prefs::GetString(SetRegionTask::LastRegionPrefsKey) != Grid::PLC->Region.Name) {
        const auto region = Grid::PLC->SetRegionAsync(Grid::PLC->Region.Name);
        co_await region;
    }
    const auto tournament = Grid::PLC->UpdateTournamentAsync();
    co_await tournament;
    const auto agentResult = Grid::PLC->GetAgentResultAsync();
    co_await agentResult;
    Grid::PLC->CheckHintsAndOffers(nullptr);

    co_await home;
    if (!home->HasSucceeded()) {
        UIManager::ShowErrorMessage(home->ErrorCode(), home->ErrorMessage());
        co_return;
    }

    // Not earlier, because the frame rate during loading says nothing about the graphics.
    if (Grid::PLC->PlayerData->IsFirstSession()) {
        Grid::GraphicsController->StartPerformanceCheck(GraphicsController::PerformanceCheckType::Initial);
    }
    Grid::GraphicsController->FPSCounter().OnGameLoaded();

    BackendLog::PostInitAfterLogin();
    Grid::LGU->RequestLeagueDataUpdate(/*clearCache*/ true);
    _isGameLoaded = true;
    Grid::PLC->UpdatePlatformAchievementsAsync();
    LoadingScreen::Hide();
    UI::BlackScreen::AnimateFadeOutTransition();
}

}  // namespace Session
