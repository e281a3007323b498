#include "backend/account/BackendManager.h"

#include <algorithm>
#include <vector>

#include "backend/parse/ParseUser.h"
#include "backend/requests/Backend.h"
#include "core/session/Grid.h"
#include "core/types/Global.h"
#include "data/profile/UserRegionInfo.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Statics.h"
#include "engine/base/Strings.h"
#include "engine/base/Utf8.h"
#include "profile/controller/PlayerController.h"

namespace {

std::vector<ServerInfo> serverList;
ProxySettings recordingProxy;
std::string joinedServer;  // empty for the server in this process

const engine::StaticReset forgetServers{[] {
    serverList.clear();
    recordingProxy = {};
    joinedServer.clear();
    BackendManager::CurrentServerId = BackendManager::ProdServerId;
    BackendManager::ServerIndex = BackendManager::BuiltInConfiguration;
}};

/// The address without its path: scheme, host and port.
std::string_view OriginOf(std::string_view url) {
    const std::size_t host = url.find("//");
    return url.substr(0, host == url.npos ? 0 : url.find('/', host + 2));
}

bool HoldsPlayersRegion(const std::vector<std::string>& regions) {
    const std::string& own = (Grid::PLC ? Grid::PLC->Region : Data::UserRegionInfo::Unknown).Name;
    return std::ranges::any_of(regions, [&](const std::string& name) { return engine::EqualsIgnoringCase(name, own); });
}

}  // namespace

std::string ServerInfo::ConfigURL() const {
    return engine::Format(ConfigUrlFormat, Global::VERSION);
}

std::string ServerInfo::SecondaryConfigUrl() const {
    return engine::Format(SecondaryConfigUrlFormat, Global::VERSION);
}

ProxySettings ProxySettings::Choose(Data::ProxyMode mode, std::span<const std::string> prefixes,
                                    Data::RegionList regions, std::int32_t hash) {
    if (prefixes.empty()) return {};
    return {mode, prefixes[hash % prefixes.size()], std::move(regions)};
}

std::span<ServerInfo> BackendManager::Servers() {
    if (serverList.empty()) {
        for (const BuildSettings::Server& server : BuildSettings::Current().Servers) serverList.push_back({server});
    }
    return serverList;
}

ServerInfo* BackendManager::GetServerInfo(std::int32_t id) {
    const std::span<ServerInfo> servers = Servers();
    const auto found = std::ranges::find(servers, id, &ServerInfo::ID);
    return found == servers.end() ? nullptr : &*found;
}

bool BackendManager::SetServer(std::int32_t id) {
    const ServerInfo* server = GetServerInfo(id);
    if (!server) return false;

    CurrentServerId = id;
    engine::Log::Info("Set server: " + server->Name);
    Backend::SetServer(server->ApplicationID, server->DotNetKey, server->ServerURL);
    ServerSelected.Raise(id);
    return true;
}

std::string BackendManager::GetServerCode() {
    return ServerIndex == BuiltInConfiguration ? "D" : "C" + std::to_string(ServerIndex);
}

void BackendManager::UseOrigin(std::string_view origin) {
    ServerInfo& server = *GetServerInfo(ProdServerId);
    const std::string_view path = std::string_view(server.ServerURL).substr(OriginOf(server.ServerURL).size());
    for (const std::string_view ending : {std::string_view("/"), path.substr(0, path.size() - 1)}) {
        if (origin.ends_with(ending)) origin.remove_suffix(ending.size());
    }
    const auto move = [origin](std::string& url) { url.replace(0, OriginOf(url).size(), origin); };

    move(server.ServerURL);
    move(server.ConfigUrlFormat);
    move(server.SecondaryConfigUrlFormat);
    std::ranges::for_each(server.DefaultConfig.ParseUrls, move);

    joinedServer = engine::Utf8::ToLower(origin);
    Networking::ParseUser::KeepUnder(KeyFor(Networking::ParseUser::Secret));
}

std::string BackendManager::KeyFor(std::string_view name) {
    return KeyFor(name, joinedServer);
}

std::string BackendManager::KeyFor(std::string_view name, std::string_view address) {
    return address.empty() ? std::string(name) : engine::Format("{0}@{1}", name, address);
}

std::string_view BackendManager::AddressIn(std::string_view key) {
    const std::size_t sign = key.find('@');
    return sign == key.npos ? std::string_view() : key.substr(sign + 1);
}

std::string BackendManager::KeptSecure(std::string url) {
    constexpr std::string_view Plain = "http://", Secure = "https://";
    if (!joinedServer.starts_with(Secure) || !url.starts_with(Plain)) return url;

    const std::string secured = std::string(Secure) + url.substr(Plain.size());
    return engine::Utf8::ToLower(OriginOf(secured)) == OriginOf(joinedServer) ? secured : url;
}

std::string BackendManager::ProdOrigin() {
    return std::string(OriginOf(GetServerInfo(ProdServerId)->DefaultConfig.ParseUrls.at(0)));
}

std::string BackendManager::ProxyUrl(std::string url, Data::ProxyMode mode, std::string_view proxy,
                                     const Data::RegionList& regions) {
    url = KeptSecure(std::move(url));
    const std::size_t lastSlash = url.rfind('/');
    if (mode != Data::ProxyMode::Enabled || proxy.empty() || lastSlash == url.npos) return url;
    if (regions && !HoldsPlayersRegion(*regions)) return url;

    return std::string(proxy) + url.substr(proxy.ends_with('/') ? lastSlash + 1 : lastSlash);
}

std::string BackendManager::ProxyRecordingUrl(std::string url) {
    return ProxyUrl(std::move(url), recordingProxy.Mode, recordingProxy.Prefix, recordingProxy.Regions);
}

void BackendManager::SetRecProxySettings(const Data::ServerConfigFile& config, std::int32_t hash) {
    recordingProxy = ProxySettings::Choose(config.RecordingsProxyMode, config.RecordingsProxyUrls,
                                           config.RecoringsProxyRegions, hash);
}
