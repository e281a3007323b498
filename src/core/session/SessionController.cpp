#include "core/session/SessionController.h"

#include "backend/files/FileManager.h"
#include "backend/parse/ParseClient.h"
#include "backend/requests/Backend.h"
#include "competition/league/LeagueController.h"
#include "core/diagnostics/BackendLog.h"
#include "core/diagnostics/BugReporter.h"
#include "core/diagnostics/Log.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "core/session/StoredProfile.h"
#include "core/session/match/MatchStarter.h"
#include "core/session/match/PreMatch.h"
#include "core/session/match/Replays.h"
#include "core/session/startup/AccountOperations.h"
#include "core/session/startup/GameLoader.h"
#include "core/session/startup/InboxPolling.h"
#include "core/session/startup/PlayGamesLoadTask.h"
#include "core/session/startup/Suspension.h"
#include "core/util/ConvertUtility.h"
#include "data/catalogue/CharacterSkinInfo.h"
#include "data/profile/PlayerData.h"
#include "data/rules/Ownership.h"
#include "engine/platform/App.h"
#include "engine/scene/Scene.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/CharacterEquipment.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/quality/FPSCounter.h"
#include "profile/controller/PlayerController.h"
#include "profile/notifications/NotificationManager.h"
#include "services/analytics/AnalyticsJournal.h"
#include "services/facebook/IFacebookService.h"
#include "services/social/ISocialService.h"
#include "services/social/PlayGamesTasks.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/TutorialPointer.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/framework/settings/UISettings.h"
#include "ui/framework/views/UIController.h"
#include "ui/framework/windows/UIManager.h"

namespace {

void ReportBadHeaders(const engine::HttpHeaders& headers) {
    Grid::BugReporter->SendAutoReport("Bad header", "Headers:\n" + engine::ToJson(headers).ToString());
}

/// Everybody on the court must hear that the match has ended, but it must not be counted or saved.
void AbandonMatch() {
    Grid::PLC->ResetState();
    Grid::LGU->ResetState();
    Grid::JDG->InterruptAndEndMatch(/*isTimeLimitInterruption*/ false, /*isReplayEndMatchInterruption*/ false);
    Grid::SEC->SetGamePaused(false);
}

}  // namespace

SessionController& SessionController::Create() {
    if (Grid::SEC) return *Grid::SEC;
    return engine::Scenes::Active().Create("SessionController").Add<SessionController>();
}

SessionController::SessionController()
    : _playerController(std::make_unique<PlayerController>()),
      _loader(std::make_unique<Session::GameLoader>(*this)),
      _account(std::make_unique<Session::AccountOperations>(*this, *_loader)),
      _inboxPolling(std::make_unique<Session::InboxPolling>()),
      _suspension(std::make_unique<Session::Suspension>(*this)) {}

SessionController::~SessionController() = default;

void SessionController::OnCreate() {
    if (Grid::SEC) {
        engine::Destroy(Object());
        return;
    }
    Grid::SEC = this;
    Grid::PLC = _playerController.get();
    engine::Scenes::KeepAcrossLoads(Object());
    _matches = &Object().Add<Session::MatchStarter>();
    _preMatch = &Object().Add<Session::PreMatch>();
    _replays = &Object().Add<Session::Replays>();

    WhileAlive += Networking::ParseClient::BadHeaders.Connect(ReportBadHeaders);
    WhileAlive += Judge::MatchEnd_E.Connect(this, &SessionController::OnMatchEnded, MatchListenerOrder::Session);
}

void SessionController::Begin() {
    Grid::BugReporter = std::make_shared<BugReporter>(BugReporter::UploadToServer);
    UI::UISettings::ReadValues();
    Grid::Social().Init();
    Grid::Facebook().Initialize();
    if (Session::StoredProfile::StartsByItself()) {
        _loader->Load();
    } else {
        _loader->AskWhoPlays();
    }
    Log::WriteFormat("[Firebase] Setup status: {0}", AnalyticsJournal::IsAvailable() ? "Available" : "Unavailable");
}

void SessionController::StartWithCredentials(std::int32_t server, std::string login, std::string password) {
    _account->StartWithCredentials(server, std::move(login), std::move(password));
}

void SessionController::StartWithAutoLogin(std::int32_t server) {
    _account->StartWithAutoLogin(server);
}

void SessionController::StartWithAuthType(std::int32_t server, std::string authType) {
    _account->StartWithAuthType(server, std::move(authType));
}

bool SessionController::IsLoggedIn() const {
    return _loader->IsLoggedIn();
}

bool SessionController::IsGameLoaded() const {
    return _loader->IsGameLoaded();
}

const std::optional<Session::ProfileInfo>& SessionController::CurrentProfile() const {
    return _loader->CurrentProfile();
}

std::shared_ptr<PlayerData> SessionController::Player() const {
    return _playerController->IsInitialized ? _playerController->PlayerData : nullptr;
}

void SessionController::ReloadGame() {
    _account->ReloadGame();
}

void SessionController::Logout() {
    _account->Logout();
}

void SessionController::ResetAccount() {
    _account->ResetAccount();
}

void SessionController::SwitchToFacebookAccount() {
    _account->SwitchToFacebookAccount();
}

void SessionController::UnloadGame() {
    if (CurrentMatch) CurrentMatch->IsComplete = true;  // so that no lesson follows the one whose window is closed now
    _loader->Unload();
    _matches->ResetState();
    _preMatch->ResetState();
    _replays->ResetState();
    SetGamePaused(false);
    NotificationManager::ResetState();
    Grid::BE->ResetState();
    _suspension->ResetState();
    FileManager::ResetState();

    if (TutorialManager::Instance) engine::Runner::StopAll(*TutorialManager::Instance);
    UIManager::ClosePUI(/*closeScreen*/ true);
    if (TutorialPointer::Instance) TutorialPointer::Instance->Hide();
    UI::FullScreenBlocker::DisposeAll();
    _inboxPolling->ResetState();
    OnLevelLoadedAction = nullptr;
    if (Grid::JDG->IsMatchPlaying()) AbandonMatch();
    Grid::Reset();
    CurrentMatch = nullptr;

    // A simulation changes the clock without telling the session.
    SetOverlayActive(false);
    SetTimescale(1);
    engine::Time().SetOverride(std::nullopt);
}

Networking::NetworkTaskPtr<Session::ProfileInfo> SessionController::LoadCloudProfileAsync() {
    return Networking::StartTask<Session::PlayGamesLoadTask>();
}

Networking::NetworkTaskPtr<> SessionController::SaveCloudProfileAsync(Session::ProfileInfo profile) {
    return Networking::StartTask<PlayGamesSaveTask>(std::move(profile));
}

Networking::NetworkTaskPtr<> SessionController::PlatformLoginAsync() {
    return Networking::StartTask<PlayGamesAuthTask>();
}

engine::Task<Networking::ErrorCode> SessionController::AutoLinkAsync() {
    Log::Write("[Session] No auto-link.");
    return engine::Task<Networking::ErrorCode>::FromResult(Networking::ErrorCode::Canceled);
}

void SessionController::WakeUp(std::int64_t suspendTime) {
    _suspension->WakeUp(suspendTime);
}

void SessionController::Quit() {
    engine::App::Quit();
}

engine::Routine SessionController::LevelLoadedRoutine(int level) {
    if (level <= 1) co_return;

    Grid::ENV->InitClubView();
    if (!Player()) co_return;  // the game was unloaded while the scene was loading

    Grid::CHM->InitClubState(Player());
    Grid::UI->HideDevUI();
    ClubLoadedEvent.Raise(level);
    co_await engine::EndOfFrame();

    if (const auto action = std::exchange(OnLevelLoadedAction, nullptr)) action();
}

void SessionController::OnFrame() {
    if (IsGameLoaded() && !CurrentMatch) _inboxPolling->PollIfDue();
}

void SessionController::OnStep() {
    if (_playerController->PlayerData) _playerController->UpdateEnergyTimer(PlayerController::ServerTime());
}

void SessionController::OnApplicationPause(bool isPaused) {
    Log::WriteFormat("[Session] Application paused: {0}", isPaused);
    if (!IsGameLoaded()) return;

    BackendLog::Send(LogEvent::init, isPaused ? "AppPause" : "AppReturn");
    BackendLog::ResetUpd();
    FPSCounter::RestartAverageFPSMeasurment();
    if (isPaused) {
        _suspension->OnPaused();
    } else {
        _suspension->OnResumed();
    }
    ApplicationPaused.Raise(isPaused);
}

void SessionController::OnApplicationQuit() {
    Log::Write("[Session] Quit.");
    _playerController->AchievementController.KeepUnbookedProgress();
    BackendLog::Send(LogEvent::init, "AppExit");
    BackendLog::ResetUpd();
    UI::FullScreenBlocker::DisposeAll();
}

void SessionController::SetGamePaused(bool isPaused) {
    if (isPaused == IsGamePaused()) return;

    _pause = isPaused ? engine::Time().Pause("Game paused") : engine::Clock::Hold();
    UpdateTimeScale();
    BackendLog::Send(LogEvent::session, isPaused ? "Pause" : "Resume");
    FPSCounter::RestartAverageFPSMeasurment();
    GamePaused.Raise(isPaused);
}

void SessionController::SetOverlayActive(bool isActive) {
    _isOverlayActive = isActive;
    UpdateTimeScale();
}

void SessionController::UpdateTimeScale() {
    _overlay = _isOverlayActive ? engine::Time().Pause("Overlay") : engine::Clock::Hold();
}

void SessionController::SetTimescale(float timeScale) {
    if (timeScale == _timeScale) return;

    _timeScale = timeScale;
    engine::Time().SetBase(timeScale);
    engine::Time().SetOverride(std::nullopt);
    if (IsGamePaused()) return;

    _overlay.Release();
    TimeScaleEvent.Raise(timeScale);
}

void SessionController::SetupCharacter(Character& character, const PlayerData& playerData) {
    const CharacterParams& looks = playerData.PlayerCharacterParams;
    character.SplitBody();
    character.DressAfter(playerData);

    CharacterBody& body = *character.Body();
    for (const int slot : {0, 1}) {
        body.SetBodyClothingColor(slot, ConvertUtility::int2Color(looks.TopColors[slot]));
        body.SetLegsClothingColor(slot, ConvertUtility::int2Color(looks.BottomColors[slot]));
        body.SetShoesColor(slot, ConvertUtility::int2Color(looks.ShoesColors[slot]));
    }
    character.CombineBody();
    character.Equipment()->ChangeRacket(looks.UsedRacket());
}
