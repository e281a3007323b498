#include "core/diagnostics/BackendLog.h"

#include <mutex>
#include <optional>

#include "ai/learning/PluginAI.h"
#include "backend/account/BackendManager.h"
#include "backend/parse/ParseClient.h"
#include "core/diagnostics/BuildVersion.h"
#include "core/diagnostics/TelemetryChannel.h"
#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/StoredProfile.h"
#include "core/util/ConvertUtility.h"
#include "core/util/SystemUtility.h"
#include "data/catalogue/BuildSettings.h"
#include "engine/base/Format.h"
#include "engine/base/Hash.h"
#include "engine/base/Statics.h"
#include "engine/math/Random.h"
#include "engine/scene/Clock.h"
#include "engine/storage/Prefs.h"
#include "engine/tasks/MainQueue.h"
#include "match/character/model/Character.h"
#include "match/referee/Judge.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/quality/FPSCounter.h"
#include "presentation/quality/GraphicsController.h"

using ConvertUtility::XmlEscape;
using engine::DateTime;
using engine::Format;
using engine::Prefs;
using Utilities::SystemUtility;

namespace {

constexpr int ClientVersion = 70;
constexpr std::size_t SessionIdLength = 25;
constexpr std::size_t DeviceIdLength = 30;

constexpr std::string_view SessionKey = "sessionID";
constexpr std::string_view DeviceKey = "UniqueIdentifier";

std::string UserId() {
    const auto user = Networking::ParseUser::Current();
    return user ? user->ObjectId : "none";
}

struct State {
    std::shared_ptr<TelemetryChannel> Channel;
    std::string SessionId, OldSessionId, DeviceId, ServerName;
    std::optional<std::string> UserLogin;
};

std::mutex stateMutex;
State state;

template <class T> T Read(T State::*member) {
    const std::lock_guard lock(stateMutex);
    return state.*member;
}

template <class T> void Store(T State::*member, std::type_identity_t<T> value) {
    const std::lock_guard lock(stateMutex);
    state.*member = std::move(value);
}

const engine::StaticReset endSession{[] {
    const std::lock_guard lock(stateMutex);
    state = {};
    BackendLog::IsSendAutoBugReportsOnExceptions = BackendLog::IsSendPerformanceInfo = true;
}};

std::shared_ptr<TelemetryChannel> Channel() {
    const Data::NetAddrData& builtIn = BuildSettings::Current().Statistics;
    const std::lock_guard lock(stateMutex);
    if (!state.Channel) state.Channel = std::make_shared<TelemetryChannel>(builtIn.Address, builtIn.Port);
    return state.Channel;
}

/// Sends what every record contains, and then the record's own `details`.
void SendRecord(std::string_view type, std::string_view code, std::string_view value, std::string_view userId,
                std::string_view details = {}) {
    Channel()->Send(Format(
        "<e><ver>{0}</ver><t>{1}</t><c>{2}</c><ct>{3:o}</ct><sid>{4}</sid><uid>{5}</uid><v>{6}</v><loc>FR</loc>{7}</e>",
        BackendLog::LoggerVersion, type, code, DateTime::UtcNow(), BackendLog::SessionID(), userId, value, details));
}

std::string FrameRates() {
    if (!engine::MainQueue::IsMainThread() || !Grid::GraphicsController) {
        return "<minFPS></minFPS><maxFPS></maxFPS><avgFPS></avgFPS><lowFPS></lowFPS>";
    }
    const FPSMeasurmentInterval& rates = Grid::GraphicsController->FPSCounter().AverageFPSMeasurment();
    return Format("<minFPS>{0:0.0}</minFPS><maxFPS>{1:0.0}</maxFPS><avgFPS>{2:0.0}</avgFPS><lowFPS>{3}</lowFPS>",
                  rates.MinFPS, rates.MaxFPS, rates.FPS, rates.LowPerformanceFramesPercent);
}

std::string DeviceDescription() {
    return Format("<cver>{0}</cver><dm>{1}</dm><os>{2}</os><di>{3}</di><bu>{4}</bu><plf>{5}</plf>", ClientVersion,
                  SystemUtility::DeviceModel, SystemUtility::OperatingSystem, BackendLog::GetDeviceUniqueIdentifier(),
                  BuildVersion::ID(), BackendLog::Platform);
}

bool TellsOfMatch(LogEvent event) {
    using enum LogEvent;
    return event == leagueMatch || event == trainingMatch || event == freeMatch || event == fps || event == serverMatch;
}

std::string CommanderOf(PlayerCourtSides side) {
    const Character* character = Grid::JDG ? Grid::JDG->GetCharacter(side).Get() : nullptr;
    return character ? engine::ToText(character->CommanderType()) : "none";
}

std::string CameraType() {
    return Grid::ENV && Grid::ENV->CameraController ? engine::ToText(Grid::ENV->CameraController->CurrentCameraType())
                                                    : "";
}

std::string AgentBlock(PlayerCourtSides side, LogEvent event) {
    const Character* character = Grid::JDG ? Grid::JDG->GetCharacter(side).Get() : nullptr;
    if (!character || !character->PluginAI) return "";

    const PluginAI& agent = *character->PluginAI;
    const AI::KnowledgeSize size =
        event == LogEvent::fps ? agent.StartKnowledgeActionsCount() : agent.CurrentActionsCount();
    std::string sources;
    for (int index = 0; const std::uint32_t count : agent.DMPointsBySource()) {
        sources += Format("<KS{0}>{1}</KS{0}>", index++, count);
    }
    return Format(
        "<AC{0}actions>{1}</AC{0}actions><AC{0}negAct>{2}</AC{0}negAct><AC{0}ntrAct>{3}</AC{0}ntrAct>"
        "<AC{0}decMAX>{4}</AC{0}decMAX><AC{0}posAct>{5}</AC{0}posAct><AC{0}TDMP>{6}</AC{0}TDMP>"
        "<AC{0}DMPS>{7}</AC{0}DMPS>",
        static_cast<int>(side), static_cast<float>(size.Primary) / 1024, agent.NegativeActions(),
        agent.NeutralActions(), agent.MaxDecisionMs(), agent.PositiveActions(), agent.TotalDecisionMakingPoints(),
        sources);
}

std::string Environment(LogEvent event) {
    if (!TellsOfMatch(event))
        return "<env><mt></mt><ct></ct><pht></pht><gop>0</gop><tsc></tsc><msi></msi><p0c>none</p0c><p1c>none</p1c></"
               "env>";

    return Format(
        "<env><ct>{4}</ct><tsc>{0}</tsc><msi>{1}</msi><p0c>{2}</p0c><p1c>{3}</p1c><glv>{7}</glv></env>"
        "<ACData>{5}{6}</ACData>",
        engine::Time().Scale(), Grid::SEC && Grid::SEC->IsMatchSimulation, CommanderOf(PlayerCourtSides::BottomPlayer),
        CommanderOf(PlayerCourtSides::TopPlayer), CameraType(), AgentBlock(PlayerCourtSides::BottomPlayer, event),
        AgentBlock(PlayerCourtSides::TopPlayer, event),
        Grid::GraphicsController ? GraphicsController::GetGraphicsQualitySettingsLog() : "none");
}

bool IsHarmless(std::string_view error) {
    return error.starts_with("Stale touch detected") || error.starts_with("Screen position out of view frustum") ||
           (error.starts_with("Purchase failed:") && error.ends_with("NotPurchased"));
}

}  // namespace

void BackendLog::InitCustomLogger() {
    Channel()->Open();
}

void BackendLog::InitCustomLogger(std::string serverAddress, int port) {
    Channel()->SetServer(std::move(serverAddress), port);
    InitCustomLogger();
}

void BackendLog::Init() {
    Store(&State::SessionId, RandomString(SessionIdLength));
    Store(&State::OldSessionId, Prefs::GetString(SessionKey, "0"));
    Prefs::SetString(SessionKey, SessionID());
    Networking::ParseClient::TrackAppOpened();
    SendBigLog(LogEvent::init, "OpenApp", "");

    // Saved now, because after a crash the id of the last session is needed most.
    Prefs::Save();
}

void BackendLog::ResetUpd() {
    Channel()->Close();
}

void BackendLog::Send(LogEvent event, std::string_view code, std::string_view value, float duration) {
    SendFromServer(event, code, value, duration, UserId());
}

void BackendLog::SendMod(LogEvent event, std::string_view code, std::string_view value, float duration) {
    Send(event, XmlEscape(code), XmlEscape(value), duration);
}

void BackendLog::SendFromServer(LogEvent event, std::string_view code, std::string_view value, float duration,
                                std::string_view userID) {
    if (!Channel()->WasOpened()) return;
    SendRecord(engine::ToText(event), code, value, userID,
               Format("{0}<dur>{1}</dur>{2}", FrameRates(), duration, Environment(event)));
}

void BackendLog::SendBigLog(LogEvent event, std::string_view code, std::string_view value) {
    SendRecord(engine::ToText(event), code, value, UserId(), FrameRates() + DeviceDescription());
}

void BackendLog::SendBugReport(std::string_view text, std::string_view linkTorecord, BugCategory category) {
    const std::string body = Format(
        "Build: {0}Platform:{1}\n\nServer: {2}\nUser login: {3}\nClient Time: {4:yyyy-MM-dd HH-mm-ss}"
        "\nDescription of the problem: {5}\nLink to the recording: {6}",
        BuildVersion::ID(), SystemUtility::GetPlatformType(), serverName(), userLogin(), DateTime::Now(), text,
        linkTorecord);

    engine::Log::Warning(text);
    BugReportSent_E.Raise(text);
    SendRecord("FileBug", category == BugCategory::ManualBugs ? "ManualTask" : "Task",
               XmlEscape(engine::Log::WithoutSecrets(body)), UserId());
}

void BackendLog::PostInitAfterLogin() {
    const std::string login = Session::StoredProfile::CachedLogin();
    PostInitAfterLogin_Server(BackendManager::CurrentServerId, login.empty() ? "email" : login);
}

void BackendLog::PostInitAfterLogin_Server(std::int32_t serverId, std::string userLogin) {
    for (const BuildSettings::Server& server : BuildSettings::Current().Servers)
        if (server.ID == serverId) Store(&State::ServerName, server.Name);
    Store(&State::UserLogin, std::move(userLogin));
}

std::string BackendLog::serverName() {
    if (!Read(&State::UserLogin)) PostInitAfterLogin();
    return Read(&State::ServerName);
}

std::string BackendLog::userLogin() {
    if (!Read(&State::UserLogin)) PostInitAfterLogin();
    return Read(&State::UserLogin).value();
}

std::string BackendLog::SessionID() {
    return Read(&State::SessionId);
}

std::string BackendLog::SessionID_Old() {
    return Read(&State::OldSessionId);
}

std::string BackendLog::GetSessionLogUrl(std::string_view sessionId) {
    return Format("http://{0}/ReportServer/Pages/ReportViewer.aspx?%2fGame%2fSession&rs:Command=Render&SessionID={1}",
                  Channel()->Host(), sessionId);
}

std::string BackendLog::GetDeviceUniqueIdentifier() {
    if (Read(&State::DeviceId).empty()) {
        if (!Prefs::Has(DeviceKey)) Prefs::SetString(DeviceKey, RandomString(DeviceIdLength));
        Store(&State::DeviceId, Prefs::GetString(DeviceKey));
    }
    return Read(&State::DeviceId);
}

std::string BackendLog::RandomString(std::size_t size) {
    std::string letters(size, 'A');
    for (char& letter : letters) letter = static_cast<char>('A' + engine::Random::Entropy() % ('Z' - 'A' + 1));
    return letters;
}

void BackendLog::OnEnable() {
    engine::Log::Info("BackendLog enabled");
    if (IsSendAutoBugReportsOnExceptions)
        WhileEnabled += engine::Log::AddHook(std::bind_front(&BackendLog::OnLogMessage, this));
}

void BackendLog::OnDisable() {
    ResetUpd();
}

void BackendLog::OnLogMessage(std::string_view text, std::string_view stack, engine::LogLevel level) {
    if (level != engine::LogLevel::Error && level != engine::LogLevel::Exception) return;

    const std::string message = XmlEscape(text);
    const std::string trace = XmlEscape(stack);
    const bool isNew = _hashErrorList.insert(engine::Hash::Crc32(trace + message)).second;
    if (!isNew || IsHarmless(message)) return;

    if (Grid::BugReporter) Grid::BugReporter->SendExceptionAutoReport(message + " " + trace);
    SendRecord(engine::EnumName(LogEvent::engineException), message, trace, UserId());
}
