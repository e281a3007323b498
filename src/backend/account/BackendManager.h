#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "data/catalogue/BuildSettings.h"
#include "engine/base/Event.h"

/// A server of the build's list, with the endpoint that its configuration has chosen for this installation.
struct ServerInfo : BuildSettings::Server {
    std::string ConfigURL() const;
    std::string SecondaryConfigUrl() const;
};

/// Where downloads of one kind are sent instead of to the server.
struct ProxySettings {
    Data::ProxyMode Mode = Data::ProxyMode::Disabled;
    std::string Prefix;
    Data::RegionList Regions;

    /// The prefix that falls to an installation's `hash`; disabled when there is none.
    static ProxySettings Choose(Data::ProxyMode mode, std::span<const std::string> prefixes, Data::RegionList regions,
                                std::int32_t hash);
};

/// The servers that the game knows, and the one that it talks to.
class BackendManager {
public:
    static constexpr std::int32_t ProdServerId = 0;
    static constexpr std::int32_t BuiltInConfiguration = -1;

    static inline engine::Event<std::int32_t> ServerSelected;

    static inline std::int32_t CurrentServerId = ProdServerId;
    /// Which of the configuration's endpoints this installation uses.
    static inline std::int32_t ServerIndex = BuiltInConfiguration;

    static std::span<ServerInfo> Servers();
    /// None for an unknown id.
    static ServerInfo* GetServerInfo(std::int32_t id);

    /// False for an unknown id, and nothing changes.
    static bool SetServer(std::int32_t id);

    /// "D" with the built-in configuration, else "C" and the endpoint's index.
    static std::string GetServerCode();

    /// Joins another server than the one in the box: all addresses of server 0 move to it, "http://host:port", with or
    /// without the path that they go on with. The game remembers for each server by itself who plays there.
    static void UseOrigin(std::string_view origin);
    /// The key of a setting or a secret of which no other server may hear.
    static std::string KeyFor(std::string_view name);
    static std::string KeyFor(std::string_view name, std::string_view address);
    /// Whose key it is; empty for that of the server in the box.
    static std::string_view AddressIn(std::string_view key);

    /// An address that the joined server has named. Whoever was asked for https is never asked for http: a web server
    /// in front of ours may have passed the question on without it.
    static std::string KeptSecure(std::string url);
    /// That of server 0.
    static std::string ProdOrigin();

    /// Only the last segment of the address survives a proxy.
    static std::string ProxyUrl(std::string url, Data::ProxyMode mode, std::string_view proxy,
                                const Data::RegionList& regions);
    static std::string ProxyRecordingUrl(std::string url);
    static void SetRecProxySettings(const Data::ServerConfigFile& config, std::int32_t hash);
};
