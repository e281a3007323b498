#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "data/catalogue/BuildSettings.h"
#include "engine/base/Event.h"

/// A server of the build's list, with the address that this installation uses according to the server's configuration.
struct ServerInfo : BuildSettings::Server {
    std::string ConfigURL() const;
    std::string SecondaryConfigUrl() const;
};

/// A proxy for downloads of one kind.
struct ProxySettings {
    Data::ProxyMode Mode = Data::ProxyMode::Disabled;
    std::string Prefix;
    Data::RegionList Regions;

    /// Chooses one of the prefixes by the installation's `hash`. Disabled if there is no prefix.
    static ProxySettings Choose(Data::ProxyMode mode, std::span<const std::string> prefixes, Data::RegionList regions,
                                std::int32_t hash);
};

/// The servers that the game knows, and the one that it uses.
class BackendManager {
public:
    static constexpr std::int32_t ProdServerId = 0;
    static constexpr std::int32_t BuiltInConfiguration = -1;

    static inline engine::Event<std::int32_t> ServerSelected;

    static inline std::int32_t CurrentServerId = ProdServerId;
    /// Which of the addresses in the configuration this installation uses.
    static inline std::int32_t ServerIndex = BuiltInConfiguration;

    static std::span<ServerInfo> Servers();
    /// None if there is no server with this id.
    static ServerInfo* GetServerInfo(std::int32_t id);

    /// Returns false, and changes nothing, if there is no server with this id.
    static bool SetServer(std::int32_t id);

    /// "D" for the built-in configuration, or else "C" and the number of the address.
    static std::string GetServerCode();

    /// Makes the game use another server than the one in this process: all addresses of server 0 are changed to
    /// "http://host:port", with or without a path. For each server the game remembers separately who plays there.
    static void UseOrigin(std::string_view origin);
    /// A key for a setting or a secret that must not be used with any other server.
    static std::string KeyFor(std::string_view name);
    static std::string KeyFor(std::string_view name, std::string_view address);
    /// The server's address in such a key; empty for the server in this process.
    static std::string_view AddressIn(std::string_view key);

    /// Returns an address from the server, with https if the server itself is reached with https. A web server in front
    /// of ours may have forwarded the question without it.
    static std::string KeptSecure(std::string url);
    /// The address of server 0.
    static std::string ProdOrigin();

    /// Only the last part of the address is kept behind the proxy's.
    static std::string ProxyUrl(std::string url, Data::ProxyMode mode, std::string_view proxy,
                                const Data::RegionList& regions);
    static std::string ProxyRecordingUrl(std::string url);
    static void SetRecProxySettings(const Data::ServerConfigFile& config, std::int32_t hash);
};
