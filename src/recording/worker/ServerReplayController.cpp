/*
 * Runs the worker from its start to the end of the program. Create puts the controller on an
 * object that survives scene loads, and Init reads the options and starts RunAndClose, which
 * brings up the services, logs in, and plays either replays or fixtures. Errors in these steps
 * travel as exceptions up to RunAndClose, which hands their text to CloseApplication, so success
 * and failure leave by the same way. Both runs come back here for LoadEmptyClub and for the server
 * log.
 */
#include "recording/worker/ServerReplayController.h"

#include <cstdlib>

#include "backend/account/BackendManager.h"
#include "backend/requests/Backend.h"
#include "competition/league/LeagueController.h"
#include "core/diagnostics/BackendLog.h"
#include "core/diagnostics/BuildVersion.h"
#include "core/diagnostics/Diagnostics.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "core/session/StartScene.h"
#include "core/types/WorkerPassword.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/PostProcessing.h"
#include "engine/base/Format.h"
#include "engine/base/Statics.h"
#include "engine/base/Strings.h"
#include "engine/platform/App.h"
#include "engine/scene/Scene.h"
#include "presentation/club/EnviromentController.h"
#include "profile/controller/PlayerController.h"
#include "recording/recorder/GameRecorder.h"
#include "recording/worker/CommandLineReader.h"
#include "recording/worker/FixtureRun.h"
#include "recording/worker/ReplayRun.h"

namespace {

const engine::StaticReset forgetWorker{[] {
    ServerReplayController::Inst = nullptr;
    ServerReplayController::MaxSimulationFrameDuration = ServerReplayController::DefaultMaxFrameDuration;
}};

/// The worker has no career: its profile is only there to be asked, so no hint and no achievement watches it.
void GiveWorkerAProfile() {
    const auto profile = std::make_shared<PlayerData>();
    profile->Name = "sererplayer";
    PlayerDataUtility::PostProcessPlayerData(*profile);
    profile->RecalculateSkills(/*clampOriginalSkills*/ true, /*useEquipment*/ true);
    // The profile is handed over only when it is finished, and IsInitialized is set last.
    Grid::PLC->PlayerData = profile;
    Grid::PLC->IsInitialized = true;
}

void ApplyRecordModeOption() {
    const auto mode = engine::ParseNumber<int>(CommandLineReader::TryGetCustomArgument("RecordMode").value_or(""));
    for (const RecordFormatMode format : {RecordFormatMode::Full, RecordFormatMode::Animation}) {
        if (mode == static_cast<int>(format)) Grid::GMR->SetRecorderFormatMode(format);
    }
}

}  // namespace

ServerReplayController& ServerReplayController::Create() {
    StartDiagnostics();
    engine::SceneObject& object = engine::Scenes::Active().Create("ServerReplayController");
    // The start scene and the club are loaded later. Without this the object would go with the
    // scene it was made in, and its running routine with it.
    engine::Scenes::KeepAcrossLoads(object);
    // Inst is set before Init, since Init already starts the routine that does the work.
    Inst = &object.Add<ServerReplayController>();
    Inst->Init();
    return *Inst;
}

void ServerReplayController::Init() {
    using CommandLineReader::GetCustomArgument;

    ServerLog("Init Server Replay Controller");
    const char* password = std::getenv(WorkerPasswordVariable);
    // The environment variable wins over the Pass option, which is read only when the variable is
    // not set. Conceal follows before the remaining options are read, as reading them may write to
    // the log.
    _pass = password ? password : GetCustomArgument("Pass");
    engine::Log::Conceal(_pass);
    _login = GetCustomArgument("Login");
    _fixtureLabel = GetCustomArgument("Label");
    _serverID = engine::ParseNumber<std::int32_t>(GetCustomArgument("ServerID")).value_or(DefaultServerId);

    // With frames that may bring no time, no match would ever end.
    const float frameDuration = engine::ParseNumber<float>(GetCustomArgument("MaxFrameDuration")).value_or(0);
    // A number that is missing or unreadable has become 0 by now, so 0, -1 and abc all end in the
    // default, while 0.05 is kept.
    MaxSimulationFrameDuration = frameDuration > 0 ? frameDuration : DefaultMaxFrameDuration;

    Start(RunAndClose());
}

engine::Routine ServerReplayController::RunAndClose() {
    // An empty text stands for success, and CloseApplication reports a failure only when there is
    // something in it.
    std::string failure;
    try {
        StartServices();
        co_await LogIn();
        ApplyRecordModeOption();
        BackendLog::Send(LogEvent::server, "Init");
        BackendLog::Send(LogEvent::server, "Login", "start");
        co_await RunChosenMode();
    } catch (const std::exception& exception) {
        failure = exception.what();
    }
    CloseApplication(failure);
}

void ServerReplayController::StartServices() {
    // The hook comes first, so that exceptions logged during the steps below reach the server log
    // too.
    WhileAlive += engine::Log::AddHook(OnApplicationLogMessageReceived);
    ServerLog("Build: {0}", BuildVersion::ID());
    ServerLog("Start login: " + _login);

    if (!BackendManager::SetServer(_serverID)) BackendManager::SetServer(BackendManager::CurrentServerId);
    BackendLog::InitCustomLogger();
    BackendLog::Init();
    LoadStartScene();
}

engine::Routine ServerReplayController::LogIn() {
    const auto login = Grid::BE->Login(_serverID, _login, _pass);
    co_await login;
    if (!login->HasSucceeded()) throw engine::Exception("Login error: " + login->ErrorMessage());

    GiveWorkerAProfile();
    Grid::LGU->Init();
    OnLoginSuccess();
}

void ServerReplayController::OnLoginSuccess() {
    ServerLog("Login successfull");
    ServerLog("Session Report ID: " + BackendLog::SessionID());
    BackendLog::Send(LogEvent::server, "Login", "end");
    BackendLog::PostInitAfterLogin_Server(_serverID, _login);
}

engine::Routine ServerReplayController::RunChosenMode() const {
    // The comparison is exact: no Mode at all, or replay in small letters, leads to the fixtures.
    // Either run lives in this routine's frame until its work is done, and the connections of
    // ReplayRun with it.
    if (CommandLineReader::TryGetCustomArgument("Mode") == "Replay") {
        ReplayRun run;
        co_await run.StartReplaySimulation();
    } else {
        FixtureRun run(_fixtureLabel);
        co_await run.StartMatchSimulation();
    }
}

engine::Routine ServerReplayController::LoadEmptyClub() {
    // Both runs set the court surface on this club before a match, so they wait for it before the
    // first one.
    co_await Grid::ENV->LoadClubSceneCoroutine(*GameConfig::GetClub(ClubTypes::Empty));

    AutobugAssertation::IsNotNull(Grid::ENV->Club(), "The location has not loaded");
    Grid::GMR->SetRecorderFormatMode(RecordFormatMode::Full);
}

void ServerReplayController::CloseApplication(std::string_view autobug_message) {
    if (!autobug_message.empty()) {
        _hasFailed = true;
        ServerLog(autobug_message);
        Grid::BugReporter->SendAutoReport(autobug_message);
    }
    // RunAndClose is itself a routine of this object, so calling CloseApplication has to remain
    // its last step.
    engine::Runner::StopAll(*this);
    engine::App::Quit();
}

void ServerReplayController::OnApplicationLogMessageReceived(std::string_view condition, std::string_view stack_trace,
                                                             engine::LogLevel type) {
    // Messages of other levels do not reach the server log by this way.
    if (type == engine::LogLevel::Exception) ServerLog("{0} {1}", condition, stack_trace);
}
