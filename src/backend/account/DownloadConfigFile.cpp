#include "backend/account/DownloadConfigFile.h"

#include <algorithm>
#include <limits>

#include "ai/knowledge/ACManager.h"
#include "backend/account/BackendManager.h"
#include "backend/files/Stopwatch.h"
#include "backend/parse/ParseClient.h"
#include "backend/requests/ServerCommunicationBehaviour.h"
#include "core/diagnostics/BackendLog.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "core/util/CryptographyUtility.h"
#include "core/util/TimeUtility.h"
#include "data/catalogue/GameConfig.h"
#include "engine/base/Format.h"
#include "engine/net/Http.h"
#include "engine/platform/Device.h"
#include "recording/recorder/GameRecorder.h"
#include "services/ads/IAdsService.h"

using engine::Format;

namespace Networking::Tasks {
namespace {

constexpr std::int64_t HttpTimeout = 408;
constexpr std::size_t LongestConfiguration = 1 << 20;  // bytes

/// A number made from the installation's id. It is never negative, and the same at every start.
std::int32_t InstallationHash() {
    const std::int32_t hash = Utilities::CryptographyUtility::GetHashCode(engine::Device::InstallationId());
    return hash == std::numeric_limits<std::int32_t>::min() ? 0 : std::abs(hash);
}

/// The file says where the password is sent, so it must come over https, or from the server that the game uses anyway.
bool IsTrusted(std::string_view url) {
    return url.starts_with("https://") || url.starts_with(BackendManager::ProdOrigin() + "/");
}

bool IsUsable(const Data::ServerConfigFile& config) {
    const bool isSecure = BackendManager::ProdOrigin().starts_with("https://");
    return !config.ParseUrls.empty() && !config.StatisticsUrls.empty() &&
           std::ranges::all_of(config.ParseUrls, [&](const std::string& url) {
               return ParseClient::IsWebAddress(url) && (!isSecure || url.starts_with("https://"));
           });
}

}  // namespace

DownloadConfigFile::DownloadConfigFile(ServerInfo* server) : _server(server) {
    AutobugAssertation::IsNotNull(server, "server != null");
}

void DownloadConfigFile::Start() {
    if (_server->ConfigURL().empty()) {
        SetCompleted();
        return;
    }
    BackendLog::Send(LogEvent::config, "start");
    Run(Download());
}

engine::Routine DownloadConfigFile::Download() {
    const std::array urls{_server->ConfigURL(), _server->SecondaryConfigUrl()};
    for (const std::string& url : urls) {
        co_await DownloadFrom(url);
        if (IsCompleted()) {
            engine::Log::Info(Format("Config: Completed with NoError ({0})", _lastHttpCode));
            BackendLog::Send(LogEvent::config, "success");
            co_return;
        }
        const auto& [code, message] = _lastFailure;
        engine::Log::Warning(Format("[Config] Download failed: {0} ({1}) '{2}'.", code, _lastHttpCode, message));
        BackendLog::Send(LogEvent::config, "failed",
                         Format("<error>{0}</error><code>{1}</code><message>{2}</message><url>{3}</url>", code,
                                _lastHttpCode, message, url));
    }

    engine::Log::Info("[Config] Use default configuration.");
    Data::ServerConfigFile builtIn = _server->DefaultConfig;
    builtIn.Mediation.reset();
    Apply(builtIn, /*hash*/ 0);
    BackendManager::ServerIndex = BackendManager::BuiltInConfiguration;

    SetResult(_server->DefaultConfig);
    SetStatus(_lastFailure.Code, _lastFailure.Message);
    engine::Log::Info(Format("[Config] Completed with {0} '{1}'.", _lastFailure.Code, _lastFailure.Message));
}

engine::Routine DownloadConfigFile::DownloadFrom(std::string url) {
    engine::Log::Info(Format("[Config] Start downloading from {0}.", url));
    if (!IsTrusted(url)) {
        _lastFailure = {ErrorCode::InvalidUrl, "A configuration from another host must come over https"};
        co_return;
    }

    const engine::HttpRequest request = engine::Http::Get(url, {}, LongestConfiguration);
    const Stopwatch stopwatch;
    while (!request.Done() && stopwatch.Seconds() < DownloadTimeout) {
        if (stopwatch.Seconds() > SlowAfter) ServerCommunicationBehaviour::BadConnectionStatus = true;
        co_await engine::NextFrame();
    }
    ServerCommunicationBehaviour::BadConnectionStatus = false;

    if (!request.Done()) {
        _lastHttpCode = HttpTimeout;
        _lastFailure = {ErrorCode::TimeOut, "Download failed with timeout"};
        BackendLog::Send(LogEvent::config, "timeout", engine::ToText(stopwatch.Seconds()));
    } else if (const engine::HttpAnswer& answer = request.Answer(); answer.Error.empty()) {
        Read(answer.Text());
        if (IsCompleted()) _lastHttpCode = answer.StatusCode;
    } else {
        _lastHttpCode = answer.StatusCode;
        _lastFailure = {answer.IsConnectionError() ? ErrorCode::ConnectionError : ErrorCode::InternalServerError,
                        answer.Error};
    }
}

void DownloadConfigFile::Read(std::string_view body) {
    Data::ServerConfigFile config;
    try {
        engine::ReadJson(engine::Json::Parse(body), config);
    } catch (const engine::JsonError& error) {
        _lastFailure = {ErrorCode::InvalidResponseFormat, error.what()};
        return;
    }

    for (std::string& url : config.ParseUrls) url = BackendManager::KeptSecure(std::move(url));
    if (!IsUsable(config)) {
        _lastFailure = {ErrorCode::InvalidResponseFormat, std::string(body)};
    } else if (config.Stopped && TimeUtility::UnixTimeStampNow() / 1000 < config.Stopped->TillTimestamp) {
        SetStatus(ErrorCode::ServerStopped, "Server stopped");
        BackendLog::Send(LogEvent::config, "stopped");
    } else {
        Apply(config, InstallationHash());
        SetCompleted(std::move(config));
    }
}

void DownloadConfigFile::Apply(const Data::ServerConfigFile& config, std::int32_t hash) {
    BackendManager::ServerIndex = hash % std::ssize(config.ParseUrls);
    _server->ServerURL = config.ParseUrls[BackendManager::ServerIndex];

    const Data::NetAddrData& statistics = config.StatisticsUrls[hash % config.StatisticsUrls.size()];
    BackendLog::InitCustomLogger(statistics.Address, statistics.Port);

    const auto proxy = ProxySettings::Choose(config.ACProxyMode, config.ACProxyUrls, config.ACProxyRegions, hash);
    Grid::ACM().SetProxySettings(proxy.Mode, proxy.Prefix, proxy.Regions);
    BackendManager::SetRecProxySettings(config, hash);
    Grid::Ads().SetConfiguration(config.Mediation.value_or(Data::ServerConfigFile::DefaultAdsConfiguration));
    GameRecorder::RecordMode = config.RecordMode;
    GameConfig::ArkadeModeTestingProbability = config.ArcadeModeTesterProbability;
}

}  // namespace Networking::Tasks
