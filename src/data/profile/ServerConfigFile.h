#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Enum.h"

namespace Data {

enum class ProxyMode { Disabled, Enabled };
ENUM_NAMES(ProxyMode, Disabled, Enabled)

/// Which finished matches have their recording uploaded.
enum class RecordMode { Disabled, All, GoodOnly };
ENUM_NAMES(RecordMode, Disabled, All, GoodOnly)

/// Regions by name, compared without regard to case. None means everywhere, an empty list nowhere.
using RegionList = std::optional<std::vector<std::string>>;

struct ServerStoppedData {
    std::int64_t TillTimestamp = 0;  // Unix seconds, unlike every other time
    std::map<std::string, std::string> Messages;

    template <class V> static void Fields(V& v) {
        v("TillTS", &ServerStoppedData::TillTimestamp);
        v("Messages", &ServerStoppedData::Messages);
    }
};

/// The use of one advertisement network.
struct AdSourceConfiguration {
    std::int32_t AdsLimit = 0;  // within an hour; -1 for no limit
    std::int32_t Priority = 0;  // 0: not used
    bool IsDisabled = false;
    RegionList Regions;

    template <class V> static void Fields(V& v) {
        v("Limit", &AdSourceConfiguration::AdsLimit);
        v("Priority", &AdSourceConfiguration::Priority);
        v("Disabled", &AdSourceConfiguration::IsDisabled);
        v("Regions", &AdSourceConfiguration::Regions);
    }
};

struct AdsConfiguration {
    AdSourceConfiguration Facebook;
    AdSourceConfiguration YouAppi;
    AdSourceConfiguration Fyber;
    std::int64_t GuaranteedRewardTime = 0;

    template <class V> static void Fields(V& v) {
        v("Facebook", &AdsConfiguration::Facebook);
        v("YouAppi", &AdsConfiguration::YouAppi);
        v("Fyber", &AdsConfiguration::Fyber);
        v("GuaranteedRewardTime", &AdsConfiguration::GuaranteedRewardTime);
    }
};

/// Where telemetry goes.
struct NetAddrData {
    std::string Address;
    std::int32_t Port = 9050;

    template <class V> static void Fields(V& v) {
        v("Addr", &NetAddrData::Address);
        v("Port", &NetAddrData::Port);
    }
};

/// What a server tells its clients before they log in.
struct ServerConfigFile {
    /// For a file without "Mediation".
    static inline const AdsConfiguration DefaultAdsConfiguration{
        .Facebook = {2, 0}, .YouAppi = {3, 1}, .Fyber = {3, 2}};

    std::vector<std::string> ParseUrls;  // of these two, a usable file names at least one each
    std::vector<NetAddrData> StatisticsUrls;
    std::optional<ServerStoppedData> Stopped;  // during maintenance
    std::optional<AdsConfiguration> Mediation;
    std::vector<std::string> ACProxyUrls;  // for the agents' knowledge
    ProxyMode ACProxyMode = ProxyMode::Disabled;
    RegionList ACProxyRegions;
    std::vector<std::string> RecordingsProxyUrls;
    RegionList RecoringsProxyRegions;
    ProxyMode RecordingsProxyMode = ProxyMode::Disabled;
    Data::RecordMode RecordMode = Data::RecordMode::All;
    std::int32_t ArcadeModeTesterProbability = 0;  // percent

    template <class V> static void Fields(V& v) {
        v("Parse", &ServerConfigFile::ParseUrls);
        v("Stats", &ServerConfigFile::StatisticsUrls);
        v("Stopped", &ServerConfigFile::Stopped);
        v("Mediation", &ServerConfigFile::Mediation);
        v("ACProxyList", &ServerConfigFile::ACProxyUrls);
        v("ACProxyMode", &ServerConfigFile::ACProxyMode);
        v("ACProxyOnlyRegions", &ServerConfigFile::ACProxyRegions);
        v("RecProxyList", &ServerConfigFile::RecordingsProxyUrls);
        v("RecProxyOnlyRegions", &ServerConfigFile::RecoringsProxyRegions);
        v("RecProxyMode", &ServerConfigFile::RecordingsProxyMode);
        v("RecMode", &ServerConfigFile::RecordMode);
        v("AMProbability", &ServerConfigFile::ArcadeModeTesterProbability);
    }
};

}  // namespace Data
